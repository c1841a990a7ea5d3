import type { ProductModel } from "./product.model";

/** Game accounts and game items are "accountItem". Only goods can have variants, similar products and a condition. */
export type ProductKind = "goods" | "accountItem";
export const kindOf = ({ type }: Pick<ProductModel, "type">): ProductKind =>
  type === "account_item" ? "accountItem" : "goods";

/** True if the seller of a game account or item asks the buyer for more information. Always false for goods. */
export const hasQuestions = (product: Pick<ProductModel, "type" | "additionalData">) =>
  kindOf(product) === "accountItem" && product.additionalData.length > 0;

/** A product whose stock is unknown counts as available. */
export const isSoldOut = ({ stock }: ProductModel) => stock !== null && stock < 1;
