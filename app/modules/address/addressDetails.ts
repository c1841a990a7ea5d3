import { type Correction, corrected } from "@/core/correction";
import { equal } from "@/core/equal";
import type { Coordinates } from "@/platform/location";
import { containsEmoji } from "@/ui/format/texts";
import { readTyped } from "@/ui/textFieldKind";
import { pinAfterMove, readPinPoint } from "../map/pinPoint";
import type { UserModel } from "../profile/profile.model";
import type { Region } from "../region/region.model";
import type { AddressModel } from "./address.model";

/** What a member tells of an address, as typed. */
export interface AddressDetails {
  /** The label, such as "Rumah". */
  readonly addressAlias: string;
  readonly receipientAs: string;
  readonly receipientPhone: string;
  readonly addressName: string;
  readonly region: AddressRegion | null;
  readonly postalCode: string;
  readonly notes: string;
  readonly isPrimary: boolean;
  readonly pin: Coordinates | null;
}

export interface AddressRegion {
  readonly provinceId: number;
  readonly cityId: number;
  readonly districtId: number;
  /** "Coblong, Bandung" */
  readonly name: string;
}

/** What the form of a first address begins with: it is the member's own, unless he says otherwise. */
export const ownDetailsOf = ({ name, phone }: UserModel): AddressDetails => ({
  ...detailsOf(null),
  receipientAs: name ?? "",
  receipientPhone: readTyped("numberOnly", phone ?? ""),
});

/** What the form begins with. Nothing is made up for what an address lacks. */
export function detailsOf(address: AddressModel | null): AddressDetails {
  return {
    addressAlias: address?.addressAlias ?? "",
    receipientAs: address?.receipientAs ?? "",
    receipientPhone: address?.receipientPhone ?? "",
    addressName: address?.addressName ?? "",
    region: address && regionOf(address),
    postalCode: address?.postalCode ?? "",
    notes: address?.notes ?? "",
    isPrimary: address?.isSelected === 1,
    pin: readPinPoint(address?.location ?? null),
  };
}

function regionOf({ provinceId, cityId, districtId, districtName, cityName }: AddressModel): AddressRegion | null {
  const name = [districtName, cityName].filter(Boolean).join(", ");
  return provinceId && cityId && districtId && name ? { provinceId, cityId, districtId, name } : null;
}

/** What changes with another region. It also tells the postal code. */
export function moveTo({ province, city, district, village }: Region, last: AddressDetails): Partial<AddressDetails> {
  return {
    region: {
      provinceId: province.id,
      cityId: district.cityId,
      districtId: district.id,
      name: `${district.name}, ${city.name}`,
    },
    postalCode: village.postalCode ?? "",
    pin: pinAfterMove(last.pin, last.region?.districtId, district.id),
  };
}

/**
 * What was changed here, over what the server knows now. Where goods go is never mixed of two districts: who has changed
 * anything of it sends all that he sees of it.
 */
export function correctedAddress(now: AddressDetails, correction: Correction<AddressDetails>): AddressDetails {
  const { known, told } = correction;
  const isElsewhere = now.region?.districtId !== told.region?.districtId;
  const hasChanged = !equal(placeIn(told), placeIn(known));
  return { ...corrected(now, correction), ...(isElsewhere && hasChanged && placeIn(told)) };
}
const placeIn = ({ addressName, region, postalCode, pin }: AddressDetails) => ({
  addressName,
  region,
  postalCode,
  pin,
});

/** What keeps an address from being saved, for each field in words of its own. */
export function problemsOf(details: AddressDetails) {
  return {
    addressAlias: problemOf(details.addressAlias, {
      missing: "Label alamat tidak boleh kosong.",
      emoji: "Label tidak boleh berisi emoji.",
    }),
    receipientAs: problemOf(details.receipientAs, {
      missing: "Nama penerima tidak boleh kosong.",
      emoji: "Nama penerima tidak boleh berisi emoji.",
    }),
    receipientPhone: problemOf(details.receipientPhone, {
      missing: "No HP tidak boleh kosong.",
      emoji: "No HP tidak boleh berisi emoji.",
    }),
    addressName: problemOf(details.addressName, {
      missing: "Alamat lengkap tidak boleh kosong.",
      emoji: "Alamat tidak boleh berisi emoji.",
    }),
    region: details.region ? undefined : "Wilayah tidak boleh kosong.",
    postalCode: problemOf(details.postalCode, {
      missing: "Kode Pos tidak boleh kosong.",
      emoji: "Kode Pos tidak boleh mengandung emoji.",
    }),
    notes: problemOf(details.notes, { emoji: "Catatan tidak boleh mengandung emoji." }),
  };
}

function problemOf(text: string, { missing, emoji }: { missing?: string; emoji: string }): string | undefined {
  if (!text.trim()) return missing;
  return containsEmoji(text) ? emoji : undefined;
}
