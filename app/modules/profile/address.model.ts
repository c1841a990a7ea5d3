import { UserFacingError } from "@/core/api";
import { anyText, bool, int, type RecordOf, record, text } from "@/core/record";

/** An address in the member's address book. */
export const AddressModel = record("AddressModel", {
  id: int(),
  addressableType: text(),
  addressableId: int(),
  /** The full street address. */
  addressName: text(),
  /** The label, such as "Rumah". */
  addressAlias: text(),
  postalCode: anyText(),
  /** The map pin: latitude and longitude joined by a comma. */
  location: text({ key: "latlongitude" }),
  receipientAs: text(),
  receipientPhone: anyText(),
  link: text(),
  provinceId: int(),
  cityId: int(),
  districtId: int(),
  /** 1 for the primary address. */
  isSelected: int(),
  isPinPoint: int(),
  notes: text(),
  createdAt: text(),
  updatedAt: text(),
  deletedAt: text(),
  districtName: text(),
  cityName: text(),
  provinceName: text(),
  isLoadingCTA: bool({ key: "isLoadingCTA", or: false }),
});
export type AddressModel = RecordOf<typeof AddressModel>;

/** Returns the primary address, or the first if none is marked as primary. */
export const usualAddressIn = (addresses: readonly AddressModel[]): AddressModel | null =>
  addresses.find(({ isSelected }) => isSelected === 1) ?? addresses[0] ?? null;

/** Returns the id for a request. Without an address, throws a message for the buyer. */
export function addressIdOf(address: AddressModel | null): number {
  if (address && address.id !== null) return address.id;
  throw new UserFacingError("Pilih alamat pengiriman dulu ya.");
}
