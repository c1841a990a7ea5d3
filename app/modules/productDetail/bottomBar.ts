import type { ProductModel } from "@/modules/product/product.model";
import { isSoldOut, type ProductKind } from "@/modules/product/productKind";

/** What a product page's bottom bar is for: to buy, to bid for a product just sold, or to see the sale's result. */
type BottomBarKind = "actions" | "bid" | "result";

export function bottomBarKind(kind: ProductKind, product: ProductModel, isBiddingOver: boolean): BottomBarKind {
  const { stock, duration, isFirstBuyer, dataBidders } = product;
  if (kind === "accountItem") return stock !== null && stock >= 1 ? "actions" : "result";
  if (duration) return isBiddingOver ? "result" : "bid";
  const hadBuyers = isFirstBuyer !== null || !!dataBidders?.length;
  return isSoldOut(product) && hadBuyers ? "result" : "actions";
}
