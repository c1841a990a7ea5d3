import { nullIfGone, tryTwice } from "@/core/api";
import { openOrder } from "@/modules/transaction/openOrder";
import { isTopup } from "@/modules/transaction/orderStatus";
import { getOrderPage, orderNumber } from "@/modules/transaction/transaction.service";

/**
 * Opens the unpaid order for a product that the buyer has won and already ordered. The queue still says that it is the
 * buyer's turn to pay, which would lead to a second order. Returns false if there is no unpaid order.
 */
export async function openUnpaidTurn(productId: number, signal: AbortSignal): Promise<boolean> {
  const order = await findUnpaidTurn(productId, signal);
  if (order && !signal.aborted) openOrder(orderNumber(order), { isPurchase: true });
  return order !== undefined;
}

/**
 * Checks, just before an order, whether the won product has been ordered already, perhaps on another phone. Returns the
 * message for the buyer, or an empty text.
 */
export async function noticeOfOrderedTurn(productId: number, signal: AbortSignal): Promise<string> {
  const order = await findUnpaidTurn(productId, signal);
  return order ? "Barang ini sudah kamu pesan. Selesaikan pembayarannya ya." : "";
}

async function findUnpaidTurn(productId: number, signal: AbortSignal) {
  // at most one invoice is unpaid for each payment method, so the first page is usually enough; a 404 means no order
  const unpaid = await nullIfGone(tryTwice(() => getOrderPage(1, { isPurchase: true, status: "waitPayment" }, signal)));
  return unpaid?.items.find(
    // the product ids of top-ups are numbered separately, and may equal this id
    (one) => !isTopup(one) && one.productOrders?.some((line) => line.productId === productId),
  );
}
