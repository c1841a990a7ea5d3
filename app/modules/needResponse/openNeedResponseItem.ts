import { pushNamedRoute } from "@/core/navigator";
import type { NeedResponseModel } from "./needResponse.model";

/** What the marketplace asks about a listing leads to its chat, all else to the order. */
export function openNeedResponseItem({ id, productId, status, isBuyer }: NeedResponseModel) {
  if (status === "return" || status === "change" || status === "downprice") {
    pushNamedRoute("admin-chat", { product_id: productId });
  } else if (id !== null) {
    pushNamedRoute("transaction", { transaction_id: id, is_purchase: isBuyer === 1 });
  }
}
