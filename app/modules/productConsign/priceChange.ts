import type { ProductModel } from "@/modules/product/product.model";
import { formatRupiah } from "@/ui/format/numbers";

/** Returns how many times the seller can still lower the price. */
export const priceChangesLeft = ({ priceDownChange }: ProductModel) => Math.max(0, 2 - priceDownChange);

const step = 50_000;

/** Returns why the new price is invalid, or undefined. `present` is null if the current price is unknown. */
export function lowerPriceProblem(digits: string, present: number | null): string | undefined {
  if (!digits) return "Harga wajib diisi";
  const price = Number(digits);
  if (price <= 0 || price % step !== 0) return `Harga harus kelipatan ${formatRupiah(step)}`;
  return present !== null && price >= present ? "Harga baru harus lebih rendah dari harga sekarang." : undefined;
}
