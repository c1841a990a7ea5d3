import { int, json, list, model, money, type RecordOf, real, record, text } from "@/core/record";
import { AdditionalDataModel, ProductImageModel } from "@/modules/product/product.model";

/** A product on the member's wishlist, with the fields that the server sends in this list. */
export const WishlistModel = record("WishlistModel", {
  id: int({ required: true }),
  /** The variant on the wishlist; null if the entry is for the product itself. */
  productVariantId: int(),
  storeId: int(),
  name: text(),
  price: money(),
  /** The price before a reduction, and the amount of the reduction. */
  priceDown: money(),
  priceDownChange: int({ or: 0 }),
  tag: json(),
  note: text(),
  description: text({ or: "" }),
  changePrice: money(),
  discount: real(),
  categoryId: int(),
  condition: int(),
  isWarranty: int(),
  approvedAt: text(),
  store: json(),
  stock: int(),
  images: list(ProductImageModel, { key: "imageable" }),
  totalRating: real(),
  createdAt: text(),
  updatedAt: text(),
  isCertified: int(),
  gameSalesTypeId: int(),
  gameId: int(),
  gameName: text(),
  salesTypeId: int(),
  salesTypeName: text(),
  additionalData: list(AdditionalDataModel, { or: [] }),
  specifications: list(AdditionalDataModel, { or: [] }),
  type: text(),
});
export type WishlistModel = RecordOf<typeof WishlistModel>;

const WishlistRow = record("WishlistRow", {
  product: model(WishlistModel, { required: true }),
  productVariantId: int(),
});

/** Reads an entry of the wishlist. The variant comes from the entry itself, whatever the product inside it says. */
export function wishlistRowFromJson(json: unknown): WishlistModel {
  const { product, productVariantId } = WishlistRow.fromJson(json);
  return product.copyWith({ productVariantId });
}
