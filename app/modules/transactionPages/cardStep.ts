/*
 * Picks the one button for an order's card from the kind of order, its status, its payment and the
 * side that looks at it. Whatever has no step of its own falls back to opening the order's page.
 */
import { isPickupCourierOrder } from "@/modules/transaction/courierKind";
import { cardTopupStatusOf, isAccountItem, isPaid, isTopup, statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";

/** The next step of an order: the single button on the order's card in a list. */
export interface CardStep {
  readonly step: "pay" | "open" | "finish" | "inputReceipt" | "track" | "requestPickup";
  readonly label: string;
  /** Filled if the order waits for this step, outlined otherwise. */
  readonly isFilled: boolean;
}

export function cardStep(order: TransactionModel, isPurchase: boolean): CardStep {
  // Top-ups are settled before the sides part, so buyer and seller get the same button.
  if (isTopup(order)) return cardTopupStatusOf(order) === "pending" && !isPaid(order) ? pay : open;
  const status = statusOf(order);
  if (isPurchase) {
    if (status === "delivered") return { step: "finish", label: "Selesaikan", isFilled: true };
    return status === "waitPayment" && !isPaid(order) ? pay : open;
  }
  // An account or item is handed over on the order's page, so the card only leads there.
  if (status !== "waitDelivery" || isAccountItem(order)) return open;
  if (!isPickupCourierOrder(order)) return { step: "inputReceipt", label: "Input Resi", isFilled: true };
  // With a booking code such as "KA-1" the pickup is already booked, so the seller tracks it
  // instead of requesting another.
  return order.bookingCode
    ? { step: "track", label: "Lacak Pesanan", isFilled: false }
    : { step: "requestPickup", label: "Request Pickup", isFilled: true };
}

const pay: CardStep = { step: "pay", label: "Bayar", isFilled: true };
const open: CardStep = { step: "open", label: "Lihat Detail", isFilled: false };
