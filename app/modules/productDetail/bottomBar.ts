import type { ProductModel } from "@/modules/product/product.model";
import { isSoldOut, type ProductKind } from "@/modules/product/productKind";

/** The bar at the bottom of a product's page: buttons to buy, to bid for a product just sold, or the sale's result. */
export type BottomBarKind = "actions" | "bid" | "result";

export function bottomBarKind(kind: ProductKind, product: ProductModel, isBiddingOver: boolean): BottomBarKind {
  const { stock, duration, isFirstBuyer, dataBidders } = product;
  if (kind === "accountItem") return stock !== null && stock >= 1 ? "actions" : "result";
  if (duration) return isBiddingOver ? "result" : "bid";
  const hadBuyers = isFirstBuyer !== null || !!dataBidders?.length;
  return isSoldOut(product) && hadBuyers ? "result" : "actions";
}
