import { int, model, type RecordOf, record } from "@/core/record";
import { ProductModel } from "../product/product.model";

/** A product on the member's wishlist, and the variant of it that he wishes for. */
export const WishlistModel = record("WishlistModel", {
  product: model(ProductModel, { required: true }),
  productVariantId: int(),
});
export type WishlistModel = RecordOf<typeof WishlistModel>;
