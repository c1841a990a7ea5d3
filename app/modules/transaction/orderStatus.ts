import type { TransactionModel } from "./transaction.model";

/** A status as text, with the tone that decides its colours. */
export interface StatusLabel {
  readonly label: string;
  readonly tone: StatusTone;
}

/** `asked`: a cancellation or a pickup has been requested, and has not happened yet. */
type StatusTone = "running" | "asked" | "done" | "ended";

/** The colours of each tone: for the chip, and for the bar in front of a status line. */
export const statusColors: Readonly<Record<StatusTone, { chip: string; bar: string }>> = {
  running: { chip: "bg-amber/15 text-alert", bar: "bg-alert" },
  asked: { chip: "bg-amber/15 text-alert", bar: "bg-amber" },
  done: { chip: "bg-done/10 text-done", bar: "bg-done" },
  ended: { chip: "bg-danger/10 text-danger", bar: "bg-danger" },
};

/**
 * The statuses of an order, each with its code on the server and the word that filters a list by it. `all` is only a
 * filter, for a list with every status.
 */
const statuses = {
  all: { code: null, filter: "all", label: "Semua Pesanan", tone: "running" },
  waitPayment: { code: 2, filter: "waiting", label: "Menunggu Pembayaran", tone: "running" },
  waitConfirmation: { code: 3, filter: "new", label: "Proses Tikung", tone: "running" },
  waitDelivery: { code: 4, filter: "process", label: "Menunggu Dikirim", tone: "running" },
  onDelivery: { code: 5, filter: "send", label: "Dalam Pengiriman", tone: "running" },
  delivered: { code: 6, filter: "arrived", label: "Pesanan Sampai", tone: "running" },
  complete: { code: 8, filter: "completed", label: "Pesanan Selesai", tone: "done" },
  complained: { code: 7, filter: "complained", label: "Pesanan Dikomplain", tone: "ended" },
  declined: { code: 9, filter: "declined", label: "Pesanan Dibatalkan", tone: "ended" },
} as const satisfies Record<string, StatusLabel & { code: number | null; filter: string }>;
export type TransactionStatusType = keyof typeof statuses;
export type OrderStatus = Exclude<TransactionStatusType, "all">;

/** The filters of the lists of purchases and sales, in the order in which they are shown. */
export const purchaseStatuses: readonly TransactionStatusType[] = [
  "all",
  "waitPayment",
  "waitDelivery",
  "onDelivery",
  "delivered",
  "complete",
  "declined",
  "complained",
];
export const saleStatuses = purchaseStatuses.filter((status) => status !== "waitPayment");

export const statusFilterText = (status: TransactionStatusType): string => statuses[status].filter;

/** Converts the server's code. A code that this version of the app doesn't know counts as unpaid. */
export function orderStatusFromCode(code: number | null): OrderStatus {
  return orderStatuses.find((status) => statuses[status].code === code) ?? "waitPayment";
}
const orderStatuses = (Object.keys(statuses) as TransactionStatusType[]).filter((status) => status !== "all");

export function orderStatusLabel(status: TransactionStatusType, { isCertified = false } = {}): StatusLabel {
  const { label, tone } = statuses[status];
  return { label: status === "waitConfirmation" && isCertified ? "Menunggu Konfirmasi Seller" : label, tone };
}

/** The statuses of a top-up. The position of each status is its code on the server. */
const topupStatuses = {
  pending: { label: "Menunggu Pembayaran", tone: "running" },
  processing: { label: "Pesanan Diproses", tone: "running" },
  completed: { label: "Pesanan Selesai", tone: "done" },
  failed: { label: "Pesanan Dibatalkan", tone: "ended" },
  returned: { label: "Pesanan Dikembalikan", tone: "ended" },
} as const satisfies Record<string, StatusLabel>;
export type TransactionVoucherTopupStatusType = keyof typeof topupStatuses;

export const topupStatusLabel = (status: TransactionVoucherTopupStatusType): StatusLabel => topupStatuses[status];

/**
 * Returns the status of a top-up, from the response for its own page. For a top-up in a list, use `cardTopupStatusOf`.
 */
export const topupStatusOf = ({ order }: TransactionModel) => topupStatusFromCode(order?.status);
export const cardTopupStatusOf = ({ productOrders }: TransactionModel) =>
  topupStatusFromCode(productOrders?.[0]?.status);
const topupStatusFromCode = (code: number | null | undefined) => topupCodes[code ?? 0] ?? "pending";
const topupCodes = Object.keys(topupStatuses) as TransactionVoucherTopupStatusType[];

/** Only top-ups have the field `order`. */
export const isTopup = ({ type, order }: TransactionModel) => type === "topup_and_voucher" || order !== null;
export const isAccountItem = ({ type }: TransactionModel) => type === "account_item";
export const isCertifiedOrder = ({ isOrderCertified }: TransactionModel) => isOrderCertified === 1;
export const statusOf = ({ statusTransaction }: TransactionModel) => orderStatusFromCode(statusTransaction);

/** Whether the seller has sent the goods. They may have arrived already. */
export const isSent = (order: TransactionModel) =>
  ["onDelivery", "delivered", "complained", "complete"].includes(statusOf(order));

/**
 * Whether the buyer has paid. Check this before you ask for money, because `statusOf` also returns "waitPayment" if it
 * doesn't know the status.
 */
export const isPaid = ({ statusPayment }: TransactionModel) => statusPayment?.toUpperCase() === "PAID";

/** The status on the card of an order in a list. */
export function cardStatusLabel(order: TransactionModel): StatusLabel {
  if (isTopup(order)) return topupStatusLabel(cardTopupStatusOf(order));
  if (awaitsPickup(order)) return { label: "Request Pickup ", tone: "running" };
  return orderStatusLabel(statusOf(order), { isCertified: isCertifiedOrder(order) });
}

/** The status on the order's own page, which also shows that the buyer has asked to cancel. */
export function orderStatusLine(order: TransactionModel): StatusLabel {
  if (order.requestCancelStatus === "pending") return { label: "Diproses", tone: "asked" };
  if (awaitsPickup(order)) return { label: "Request Pickup", tone: "asked" };
  return orderStatusLabel(statusOf(order), { isCertified: isCertifiedOrder(order) });
}

/** Whether a courier is booked, but has not picked up the parcel yet. */
const awaitsPickup = (order: TransactionModel) => !!order.bookingCode && statusOf(order) === "waitDelivery";
