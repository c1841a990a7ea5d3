import { formatRupiah } from "@/ui/format/numbers";
import type { ProductModel } from "../product/product.model";

/** How often the seller may still lower the price. */
export const priceChangesLeft = ({ priceDownChange }: ProductModel) => Math.max(0, 2 - priceDownChange);

const step = 50_000;

/** Why a lower price, typed in digits alone, can't be asked for. */
export function lowerPriceProblem(digits: string): string | undefined {
  if (!digits) return "Harga wajib diisi";
  const price = Number(digits);
  return price > 0 && price % step === 0 ? undefined : `Harga harus kelipatan ${formatRupiah(step)}`;
}
