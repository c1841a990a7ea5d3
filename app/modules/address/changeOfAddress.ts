import type { AddressModel } from "./address.model";
import { getAddresses } from "./address.service";

/**
 * Reads again where goods are about to go, and says when that is no longer as the buyer has seen it; an empty text when it
 * is. `DeliveryAddress`, to which he is led back, shows him what stands there now.
 */
export async function changeOfAddress(seen: AddressModel, signal: AbortSignal): Promise<string> {
  const present = (await getAddresses(signal)).find(({ id }) => id === seen.id);
  if (!present) return noticeOfDeletion(seen);
  return isSamePlace(present, seen) ? "" : `Alamat ${nameOf(seen)} baru saja berubah. Cek lagi ya.`;
}

export const noticeOfDeletion = (address: AddressModel) =>
  `Alamat ${nameOf(address)} sudah dihapus. Pilih alamat lain ya.`;

const nameOf = ({ addressAlias }: AddressModel) => addressAlias ?? "tujuan";

/** An address stays where it is, though another one has become the primary one. */
export function isSamePlace(present: AddressModel, address: AddressModel | null): boolean {
  if (!address) return false;
  const { isSelected, updatedAt } = address;
  return present.copyWith({ isSelected, updatedAt }).equals(address);
}
