import { type Correction, corrected } from "@/core/correction";
import { equal } from "@/core/equal";
import { pinAfterMove, readPinPoint } from "@/modules/map/pinPoint";
import type { AddressModel } from "@/modules/profile/address.model";
import type { UserModel } from "@/modules/profile/profile.model";
import type { Region } from "@/modules/region/region.model";
import type { Coordinates } from "@/platform/location";
import { readTyped } from "@/ui/fields/textFieldKind";
import { containsEmoji } from "@/ui/format/texts";

/** The fields of an address, as typed in the form. */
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

interface AddressRegion {
  readonly provinceId: number;
  readonly cityId: number;
  readonly districtId: number;
  /** District and city: "Coblong, Bandung". */
  readonly name: string;
}

/** The form for the first address starts with the member's own name and phone number. */
export const ownDetailsOf = ({ name, phone }: UserModel): AddressDetails => ({
  ...detailsOf(null),
  receipientAs: name ?? "",
  receipientPhone: readTyped("numberOnly", phone ?? ""),
});

/** Returns what the form starts with. Fields that the address lacks stay empty. */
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

/** Returns the fields that change with another region: the region itself, the postal code and the pin. */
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
 * Applies the changes of this form to the latest address from the server. Street, region, postal code and pin must
 * belong to one district. If the server has another district than the form, and the member has changed any of these
 * fields, all of them are taken from the form.
 */
export function correctedAddress(now: AddressDetails, correction: Correction<AddressDetails>): AddressDetails {
  const { known, formValues } = correction;
  const isElsewhere = now.region?.districtId !== formValues.region?.districtId;
  const hasChanged = !equal(placeIn(formValues), placeIn(known));
  return { ...corrected(now, correction), ...(isElsewhere && hasChanged && placeIn(formValues)) };
}
const placeIn = ({ addressName, region, postalCode, pin }: AddressDetails) => ({
  addressName,
  region,
  postalCode,
  pin,
});

/** Returns an error for each field that keeps the address from being saved. */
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
