import { pushNamedRoute } from "@/core/navigator";
import { openOrder } from "../transaction/openOrder";
import type { NeedResponseModel } from "./needResponse.model";

/** What the marketplace asks about a listing leads to its chat, all else to the order. */
export function openNeedResponseItem({ id, productId, status, isBuyer }: NeedResponseModel) {
  if (status === "return" || status === "change" || status === "downprice") {
    pushNamedRoute("admin-chat", { product_id: productId });
  } else if (id !== null) {
    openOrder(id, { isPurchase: isBuyer === 1 });
  }
}
