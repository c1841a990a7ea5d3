import { jakartaTime, nowDateTime, parseDateOrNow } from "@/core/clock";
import type { ProductModel } from "../product/product.model";

/** "12 Bulan", "Lifetime" or "Tidak Ada". The terms count; without them the months until the warranty ends. */
export function warrantyText({ isWarranty, warrantyDate, warrantyTerms }: ProductModel): string {
  if (isWarranty !== 1) return "Tidak Ada";
  if (warrantyTerms === "lifetime") return "Lifetime";
  const [count, unit] = warrantyTerms?.split("-") ?? [];
  if (unit !== undefined) return `${count} ${warrantyUnitName(unit.toLowerCase())}`;
  return warrantyDate ? `${monthsUntil(parseDateOrNow(warrantyDate))} Bulan` : "Tidak Ada";
}

const units = new Map([
  ["d", "Hari"],
  ["w", "Minggu"],
  ["m", "Bulan"],
]);
const warrantyUnitName = (letter: string) => units.get(letter) ?? "Tahun";

/** A month that has begun counts as a whole one. */
function monthsUntil(end: Date): number {
  const { year, month, day } = jakartaTime(nowDateTime());
  if (end <= nowDateTime()) return 0;
  let count = 1;
  while (Date.UTC(year, month - 1 + count, day, -7) < end.getTime()) count++;
  return count;
}
