import { jakartaTime, nowDateTime, parseDateOrNow } from "@/core/clock";
import type { ProductModel } from "@/modules/product/product.model";

/** Returns a text such as "12 Bulan": the warranty's terms or, without them, the months until it ends. */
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

/** The number of months until `end`. A month that has begun counts as a whole month. */
function monthsUntil(end: Date): number {
  const { year, month, day } = jakartaTime(nowDateTime());
  if (end <= nowDateTime()) return 0;
  let count = 1;
  while (Date.UTC(year, month - 1 + count, day, -7) < end.getTime()) count++;
  return count;
}
