import { courierKind } from "@/modules/transaction/courierKind";
import { isAccountItem, isCertifiedOrder, isPaid, statusOf, topupStatusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";

/**
 * The bar at the bottom of an order's page: the button for the next step, what is beside the button, and a note above.
 */
export interface OrderBar extends Action {
  /** The entries of a menu behind three dots, or a button for the chat. */
  readonly beside: readonly OrderMenuEntry[] | "chat" | null;
  readonly note?: string;
}
interface Action {
  readonly action: OrderAction;
  readonly label: string;
  /** Filled if the order waits for this step, outlined otherwise. */
  readonly isFilled: boolean;
}
export type OrderAction =
  | "pay"
  | "cancel"
  | "requestPickup"
  | "inputReceipt"
  | "sendAccount"
  | "confirmSent"
  | "track"
  | "confirmArrival"
  | "finish"
  | "review"
  | "openComplaint"
  | "chat";

/** Returns the bar for an order's page, or null if there is nothing to do. */
export function orderBar(order: TransactionModel, isPurchase: boolean): OrderBar | null {
  const canAskToCancel = isCertifiedOrder(order) && order.requestCancelStatus === null;
  // a complaint needs a video of the parcel being opened, so the buyer has to know this before opening the parcel
  const note = isPurchase ? "Wajib video unboxing apabila mengajukan komplain." : undefined;
  switch (statusOf(order)) {
    case "waitConfirmation":
      if (canAskToCancel) return { ...outlined("cancel", "Batalkan Pesanan"), beside: null };
      return orderEnd(order, isPurchase);
    case "waitDelivery":
      if (isPurchase) return { ...outlined("chat", "Chat Penjual"), beside: canAskToCancel ? ["cancel"] : null };
      return shippingBar(order);
    case "onDelivery":
      if (isPurchase && order.timeDone === 1) {
        return { ...filled("confirmArrival", "Konfirmasi Sampai"), beside: ["chat", "track", "complain"], note };
      }
      return { ...outlined("track", "Lacak Pesanan"), beside: "chat", note };
    case "delivered":
      if (isPurchase) return { ...filled("finish", "Selesai"), beside: ["chat", "complain"], note };
      if (isAccountItem(order)) return { ...outlined("chat", "Chat Pembeli"), beside: null };
      return { ...outlined("track", "Lacak Pesanan"), beside: "chat" };
    default:
      return orderEnd(order, isPurchase);
  }
}

/** The seller's bar for an order that has to be sent: ship the parcel, or hand over the game account or item. */
function shippingBar(order: TransactionModel): OrderBar {
  const { courierCode, isKiriminAja, bookingCode } = order;
  const canTypeReceipt = courierKind(order) === "booked";
  const beside: readonly OrderMenuEntry[] = [
    "printLabel",
    ...(canTypeReceipt ? (["inputReceipt"] as const) : []),
    ...(bookingCode ? [] : (["reject"] as const)),
  ];
  // case-sensitive, unlike `courierKind`, which decides the button on the order's card
  const isPickedUp = isKiriminAja === 1 || /gosend|deliveree/.test(courierCode ?? "");
  if (isPickedUp && !bookingCode) return { ...filled("requestPickup", "Request Pickup"), beside };
  if (bookingCode) return { ...outlined("track", "Lacak Pesanan"), beside };
  if (!isAccountItem(order)) return { ...filled("inputReceipt", "Input Resi"), beside };

  const asksForAccount = !!order.productOrders?.[0]?.tradingData.length;
  const action = asksForAccount
    ? filled("sendAccount", "Kirim Credential Akun")
    : filled("confirmSent", "Konfirmasi Item Sudah Dikirim");
  return { ...action, beside: ["chatBuyer", "cancelOneSided"] };
}

function orderEnd(order: TransactionModel, isPurchase: boolean): OrderBar | null {
  const status = statusOf(order);
  const canReview = String(order.isRating) !== "0";
  if (!canReview && (status === "complained" || order.complainAction !== null)) {
    return { ...outlined("openComplaint", "Lihat Detail Komplain"), beside: null };
  }
  if (status === "complete") return canReview ? { ...outlined("review", "Beri Rating"), beside: null } : null;
  return status === "waitPayment" ? paymentBar(order, isPurchase) : null;
}

/**
 * Returns the bar for a top-up's page. Top-ups are neither shipped nor confirmed, so only an unpaid top-up has a bar.
 */
export const topupBar = (order: TransactionModel, isPurchase: boolean): OrderBar | null =>
  topupStatusOf(order) === "pending" && !isPaid(order) ? paymentBar(order, isPurchase) : null;

function paymentBar(order: TransactionModel, isPurchase: boolean): OrderBar | null {
  if (!isPurchase) return { ...outlined("chat", "Chat Pesanan"), beside: null };
  return isPaid(order) ? null : { ...filled("pay", "Lanjut Bayar"), beside: null, note: sharedPaymentNote(order) };
}

/**
 * A note on an unpaid order whose invoice has several stores: the invoice is paid as a whole, so paying this order also
 * pays the orders from the other stores.
 */
export const sharedPaymentNote = (order: TransactionModel): string | undefined =>
  statusOf(order) === "waitPayment" && !isPaid(order) && (order.countStore ?? 0) > 1
    ? "Dibayar sekaligus dengan toko lain di invoice ini."
    : undefined;

const filled = (action: OrderAction, label: string): Action => ({ action, label, isFilled: true });
const outlined = (action: OrderAction, label: string): Action => ({ action, label, isFilled: false });

/**
 * The labels of the menu on an order's page. A seller who can't deliver uses `reject`, or `cancelOneSided` for game
 * accounts and items.
 */
export const orderMenuLabels = {
  chat: "Chat Penjual",
  chatBuyer: "Chat Pembeli",
  track: "Lacak Pesanan",
  complain: "Komplain",
  printLabel: "Print Label Pengiriman",
  inputReceipt: "Input Resi Manual",
  cancel: "Batalkan Pesanan",
  reject: "Batalkan Pesanan",
  cancelOneSided: "Batalkan Pesanan",
} as const;
export type OrderMenuEntry = keyof typeof orderMenuLabels;
