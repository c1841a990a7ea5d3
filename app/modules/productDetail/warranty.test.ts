/*
 * Checks warranty texts with the clock frozen at noon in Jakarta, because the months left depend
 * on the current time.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { warrantyText } from "./warranty";

beforeEach(() => vi.useFakeTimers({ now: new Date("2024-08-17T05:00:00Z") }));
afterEach(() => vi.useRealTimers());

// "LIFETIME" is not matched and has no dash, so the date decides: 17 September lies before 1
// October, which makes two months.
test.each([
  [{}, "Tidak Ada"],
  [{ is_warranty: 0, warranty_terms: "6-m" }, "Tidak Ada"],
  [{ warranty_terms: "6-m" }, "6 Bulan"],
  [{ warranty_terms: "2-W" }, "2 Minggu"],
  [{ warranty_terms: "7-d" }, "7 Hari"],
  [{ warranty_terms: "1-y" }, "1 Tahun"],
  [{ warranty_terms: "lifetime", warranty_date: "2024-10-01" }, "Lifetime"],
  [{ warranty_terms: "LIFETIME", warranty_date: "2024-10-01" }, "2 Bulan"],
  [{ warranty_date: "2024-09-17" }, "1 Bulan"],
  [{ warranty_date: "2024-08-16" }, "0 Bulan"],
])("describes the warranty %o as %s", (fields, text) => {
  expect(warrantyText(ProductModel.fromJson({ id: 1, is_warranty: 1, ...fields }))).toBe(text);
});
