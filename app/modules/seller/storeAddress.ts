import { type Correction, corrected } from "@/core/correction";
import { equal } from "@/core/equal";
import { pinAfterMove, readPinPoint, writePinPoint } from "@/modules/map/pinPoint";
import { StoreSellerModel } from "@/modules/product/store.model";
import type { UserModel } from "@/modules/profile/profile.model";
import { CityModel, DistrictModel, ProvinceModel, type Region, VillageModel } from "@/modules/region/region.model";
import type { Coordinates } from "@/platform/location";

/** The address of a store, as entered by the seller. */
export interface StoreAddress {
  readonly address: string;
  /** The known levels of the region, from the province downwards. */
  readonly region: Partial<Region>;
  readonly pin: Coordinates | null;
}

/**
 * Returns the address with which the form starts. For a store without an address, this is the seller's main address, if
 * there is one, but without its map pin: the pin would stay at the seller's home even if they type another street.
 */
export function firstAddressOf(store: StoreSellerModel, seller: UserModel | null = null): StoreAddress {
  const main = seller?.addressable.find(({ isSelected }) => isSelected === 1);
  if (store.address || !main) return addressOf(store);
  const { addressName: address, districtId: regionId, districtName: regionName } = main;
  const { provinceId, provinceName, cityId, cityName, postalCode } = main;
  const above = { provinceId, provinceName, cityId, cityName, postalCode };
  return addressOf(StoreSellerModel({ address, regionId, regionName, ...above }));
}

/** Returns the store's address, without parts that can't be read, and without region levels below a missing level. */
export function addressOf(store: StoreSellerModel): StoreAddress {
  return { address: store.address ?? "", region: regionOf(store), pin: readPinPoint(store.latlongitude) };
}

function regionOf(store: StoreSellerModel): Partial<Region> {
  const { provinceId, provinceName, cityId, cityName, postalCode } = store;
  if (!provinceId || !provinceName) return {};
  const province = ProvinceModel({ id: provinceId, name: provinceName });
  if (!cityId || !cityName) return { province };
  const within = { provinceId, provinceName };
  const city = CityModel({ id: cityId, name: cityName, ...within });
  if (!store.regionId || !store.regionName) return { province, city };
  const type = cityName.includes("Kab") ? "subdistrict" : "city";
  const district = DistrictModel({
    id: store.regionId,
    name: store.regionName,
    type,
    ...within,
    cityId,
    cityName,
    postalCode: postalCode ?? "",
  });
  if (!store.villageId || !store.villageName) return { province, city, district };
  return {
    province,
    city,
    district,
    village: VillageModel({ id: store.villageId, name: store.villageName, postalCode }),
  };
}

/** Returns the new region, and the map pin unless it belongs to another district. */
export const moveTo = (region: Region, { region: last, pin }: StoreAddress): Pick<StoreAddress, "region" | "pin"> => ({
  region,
  pin: pinAfterMove(pin, last.district?.id, region.district.id),
});

/**
 * Applies the changes from the form to the current address on the server. Addresses in different districts are not
 * mixed: any change in the form then replaces the whole address.
 */
export function correctedStoreAddress(now: StoreAddress, correction: Correction<StoreAddress>): StoreAddress {
  const { known, formValues } = correction;
  const isElsewhere = now.region.district?.id !== formValues.region.district?.id;
  return isElsewhere && !equal(formValues, known) ? formValues : corrected(now, correction);
}

/** Returns the postal code of the village, or of the district if the village is unknown. */
export const postalCodeOf = ({ district, village }: StoreAddress["region"]): string =>
  (village ?? district)?.postalCode?.trim() ?? "";

export function addressProblem(address: string): string | undefined {
  if (!address.trim()) return "Alamat wajib diisi.";
  return address.length < 20 ? "Alamat minimal 20 karakter." : undefined;
}

export function isSameAddress(one: StoreAddress, other: StoreAddress): boolean {
  const formValues = ({ address, region, pin }: StoreAddress) =>
    [address.trim(), region.district?.id, region.village?.id, pin && writePinPoint(pin)].join("|");
  return formValues(one) === formValues(other);
}
