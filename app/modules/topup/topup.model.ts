import { int, list, money, type RecordOf, record, text } from "@/core/record";

/** One amount that can be bought. */
export const VoucherTopupProductModel = record("VoucherTopupProductModel", {
  id: int(),
  name: text(),
  price: money(),
});
export type VoucherTopupProductModel = RecordOf<typeof VoucherTopupProductModel>;

/** A phone company or a game, with the amounts that it sells. */
export const VoucherTopupCategoryModel = record("VoucherTopupCategoryModel", {
  name: text(),
  slug: text(),
  image: text(),
  /** "disabled" while it can't be bought. */
  status: text(),
  isPopular: int(),
  products: list(VoucherTopupProductModel, { or: [] }),
});
export type VoucherTopupCategoryModel = RecordOf<typeof VoucherTopupCategoryModel>;
