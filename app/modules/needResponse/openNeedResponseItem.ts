import { pushNamedRoute } from "@/core/navigator";
import type { NeedResponseModel } from "./needResponse.model";

/** Whether the marketplace asks about a product that the member sells. All other tasks are about an order. */
export const isAboutListing = ({ status }: NeedResponseModel) =>
  status === "return" || status === "change" || status === "downprice";

export function openNeedResponseItem(item: NeedResponseModel) {
  const { id, productId, isBuyer } = item;
  if (isAboutListing(item)) pushNamedRoute("admin-chat", { product_id: productId });
  else if (id !== null) pushNamedRoute("transaction", { transaction_id: id, is_purchase: isBuyer === 1 });
}
