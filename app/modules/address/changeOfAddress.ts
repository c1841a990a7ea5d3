import { tryTwice } from "@/core/api";
import type { AddressModel } from "@/modules/profile/address.model";
import { getAddresses } from "./address.service";

/**
 * Loads the address for a parcel again before the payment. Returns a message if the address is no longer as the member
 * has seen it, and an empty text otherwise. After a message, the member finds the latest address in `DeliveryAddress`.
 */
export async function changeOfAddress(seen: AddressModel, signal: AbortSignal): Promise<string> {
  const present = (await tryTwice(() => getAddresses(signal))).find(({ id }) => id === seen.id);
  if (!present) return noticeOfDeletion(seen);
  return isSamePlace(present, seen) ? "" : `Alamat ${nameOf(seen)} baru saja berubah. Cek lagi ya.`;
}

export const noticeOfDeletion = (address: AddressModel) =>
  `Alamat ${nameOf(address)} sudah dihapus. Pilih alamat lain ya.`;

const nameOf = ({ addressAlias }: AddressModel) => addressAlias ?? "tujuan";

/** Ignores whether the address is the primary one, and when it was updated: neither changes where goods are sent. */
export function isSamePlace(present: AddressModel, address: AddressModel | null): boolean {
  if (!address) return false;
  const { isSelected, updatedAt } = address;
  return present.copyWith({ isSelected, updatedAt }).equals(address);
}
