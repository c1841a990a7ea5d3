import { type ApiCall, member, Refusal } from "./api";
import type { CartLine } from "./world/world";

export function ownLines(c: ApiCall): CartLine[] {
  const user = member(c);
  return c.var.world.cart.filter((line) => line.user === user);
}

/** Returns the member's cart lines with these ids, or refuses if one of them is missing. */
export function linesWith(c: ApiCall, ids: readonly number[]): CartLine[] {
  const lines = ownLines(c);
  return ids.map((id) => {
    const line = lines.find((one) => one.id === id);
    if (line) return line;
    throw new Refusal(404, "Produk ini sudah tidak ada di keranjang kamu.");
  });
}

/** Groups cart lines by store. Stores and lines keep their order in `lines`. */
export function byStore(lines: readonly CartLine[]): CartLine[][] {
  const stores = new Set(lines.map(({ product }) => product.store));
  return [...stores].map((store) => lines.filter(({ product }) => product.store === store));
}
