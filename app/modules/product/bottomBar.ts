import type { ProductModel } from "./product.model";

/** Goods have variants, similar products and a grade; accounts and items of games don't. */
export type ProductKind = "goods" | "accountItem";
export const kindOf = ({ type }: Pick<ProductModel, "type">): ProductKind =>
  type === "account_item" ? "accountItem" : "goods";

/** The seller of a game's item may have to know more than who buys it. Goods ask nothing, whatever they carry. */
export const hasQuestions = (product: Pick<ProductModel, "type" | "additionalData">) =>
  kindOf(product) === "accountItem" && product.additionalData.length > 0;

/** What a buyer can do at the foot of the page: buy, bid for what another has just bought, or see what came of it. */
export type BottomBarKind = "actions" | "bid" | "result";

export function bottomBarKind(kind: ProductKind, product: ProductModel, isBiddingOver: boolean): BottomBarKind {
  const { stock, duration, isFirstBuyer, dataBidders } = product;
  if (kind === "accountItem") return stock !== null && stock >= 1 ? "actions" : "result";
  if (duration) return isBiddingOver ? "result" : "bid";
  const hadBuyers = isFirstBuyer !== null || !!dataBidders?.length;
  return isSoldOut(product) && hadBuyers ? "result" : "actions";
}

/** A product without a stock is for sale. */
export const isSoldOut = ({ stock }: ProductModel) => stock !== null && stock < 1;
