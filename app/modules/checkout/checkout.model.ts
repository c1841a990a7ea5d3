import { model, type RecordOf, record } from "@/core/record";
import { ProductModel } from "../product/product.model";

/** What the server prepares for a purchase without the cart. */
export const CheckoutTransactionModel = record("CheckoutTransactionModel", {
  productModel: model(ProductModel, { key: "product", required: true }),
});
export type CheckoutTransactionModel = RecordOf<typeof CheckoutTransactionModel>;
