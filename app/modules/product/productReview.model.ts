/*
 * Describes the JSON of a product list and its total as two nested records, from which the types
 * are derived. Counts fall back to 0, while a missing price or fee stays null, so unknown differs
 * from free.
 */
import { int, list, money, type RecordOf, record, text } from "@/core/record";

/** A product in the preview of the seller's list "Daftar Produk". */
export const ProductReviewModel = record("ProductReviewModel", {
  id: int({ required: true }),
  storeId: int(),
  categoryId: int(),
  name: text(),
  price: money(),
  stock: int({ or: 0 }),
  link: text(),
  countSale: int({ or: 0 }),
  fee: money(),
  isWoodPacking: int(),
  isInsurance: int(),
  imageablePath: text(),
});
export type ProductReviewModel = RecordOf<typeof ProductReviewModel>;

export const DataProductReviewModel = record("DataProductReviewModel", {
  data: list(ProductReviewModel, { required: true }),
  total: int({ or: 0 }),
});
export type DataProductReviewModel = RecordOf<typeof DataProductReviewModel>;
