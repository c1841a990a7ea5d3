import { unlessGone } from "@/core/api";
import { openOrder } from "../transaction/openOrder";
import { isTopup } from "../transaction/orderStatus";
import { getOrderPage, orderNumber } from "../transaction/transaction.service";

/**
 * Leads to the unpaid order of a product that the buyer has won and ordered already. The queue still says that it is
 * his turn to pay, and he would pay twice. False if there is no such order.
 */
export async function openUnpaidTurn(productId: number, signal: AbortSignal): Promise<boolean> {
  const order = await findUnpaidTurn(productId, signal);
  if (order && !signal.aborted) openOrder(orderNumber(order), { isPurchase: true });
  return order !== undefined;
}

/** Says so just before another order of the same, which may have been made on another phone; else nothing. */
export async function noticeOfOrderedTurn(productId: number, signal: AbortSignal): Promise<string> {
  const order = await findUnpaidTurn(productId, signal);
  return order ? "Barang ini sudah kamu pesan. Selesaikan pembayarannya ya." : "";
}

async function findUnpaidTurn(productId: number, signal: AbortSignal) {
  // each way to pay has one unpaid order at most, so the first page holds them all; without any, there may be no page
  const unpaid = await unlessGone(getOrderPage(1, { isPurchase: true, status: "waitPayment" }, signal));
  return unpaid?.items.find(
    // top-ups have numbers of their own
    (one) => !isTopup(one) && one.productOrders?.some((line) => line.productId === productId),
  );
}
