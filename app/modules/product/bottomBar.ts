import type { ProductModel } from "./product.model";

/** Goods have variants, similar products and a condition. Game accounts and game items don't. */
export type ProductKind = "goods" | "accountItem";
export const kindOf = ({ type }: Pick<ProductModel, "type">): ProductKind =>
  type === "account_item" ? "accountItem" : "goods";

/** True if the seller of a game account or item asks the buyer for more information. Other goods never ask. */
export const hasQuestions = (product: Pick<ProductModel, "type" | "additionalData">) =>
  kindOf(product) === "accountItem" && product.additionalData.length > 0;

/** The bar at the bottom of a product's page: buttons to buy, to bid for a product just sold, or the result. */
export type BottomBarKind = "actions" | "bid" | "result";

export function bottomBarKind(kind: ProductKind, product: ProductModel, isBiddingOver: boolean): BottomBarKind {
  const { stock, duration, isFirstBuyer, dataBidders } = product;
  if (kind === "accountItem") return stock !== null && stock >= 1 ? "actions" : "result";
  if (duration) return isBiddingOver ? "result" : "bid";
  const hadBuyers = isFirstBuyer !== null || !!dataBidders?.length;
  return isSoldOut(product) && hadBuyers ? "result" : "actions";
}

/** A product whose stock is unknown counts as available. */
export const isSoldOut = ({ stock }: ProductModel) => stock !== null && stock < 1;
