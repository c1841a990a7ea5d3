import type { TransactionModel } from "./transaction.model";

/** A state in words, and what kind of news it is. */
export interface StatusLabel {
  readonly label: string;
  readonly tone: StatusTone;
}

/** `asked`: somebody waits for an answer of the other side. */
export type StatusTone = "running" | "asked" | "done" | "ended";

/** How each kind of news looks: as words on a chip, and as the bar before a line. */
export const statusColors: Readonly<Record<StatusTone, { chip: string; bar: string }>> = {
  running: { chip: "bg-amber/15 text-alert", bar: "bg-alert" },
  asked: { chip: "bg-amber/15 text-alert", bar: "bg-amber" },
  done: { chip: "bg-done/10 text-done", bar: "bg-done" },
  ended: { chip: "bg-danger/10 text-danger", bar: "bg-danger" },
};

/** Where an order stands, with the code that the server gives it and the word by which its lists are filtered. */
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

/** What the lists of purchases and sales can be filtered by, in the order in which it is offered. */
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

/** What this version does not know counts as unpaid. */
export function orderStatusFromCode(code: number | null): OrderStatus {
  return orderStatuses.find((status) => statuses[status].code === code) ?? "waitPayment";
}
const orderStatuses = (Object.keys(statuses) as TransactionStatusType[]).filter((status) => status !== "all");

export function orderStatusLabel(status: TransactionStatusType, { isCertified = false } = {}): StatusLabel {
  const { label, tone } = statuses[status];
  return { label: status === "waitConfirmation" && isCertified ? "Menunggu Konfirmasi Seller" : label, tone };
}

/** Where a top-up stands, in the order of the server's codes. */
const topupStatuses = {
  pending: { label: "Menunggu Pembayaran", tone: "running" },
  processing: { label: "Pesanan Diproses", tone: "running" },
  completed: { label: "Pesanan Selesai", tone: "done" },
  failed: { label: "Pesanan Dibatalkan", tone: "ended" },
  returned: { label: "Pesanan Dikembalikan", tone: "ended" },
} as const satisfies Record<string, StatusLabel>;
export type TransactionVoucherTopupStatusType = keyof typeof topupStatuses;

export const topupStatusLabel = (status: TransactionVoucherTopupStatusType): StatusLabel => topupStatuses[status];

/** A top-up's own page asks its record, the card in a list the first product line. */
export const topupStatusOf = ({ order }: TransactionModel) => topupStatusFromCode(order?.status);
export const cardTopupStatusOf = ({ productOrders }: TransactionModel) =>
  topupStatusFromCode(productOrders?.[0]?.status);
const topupStatusFromCode = (code: number | null | undefined) => topupCodes[code ?? 0] ?? "pending";
const topupCodes = Object.keys(topupStatuses) as TransactionVoucherTopupStatusType[];

/** Only a top-up has a record of what it was bought for. */
export const isTopup = ({ type, order }: TransactionModel) => type === "topup_and_voucher" || order !== null;
export const isAccountItem = ({ type }: TransactionModel) => type === "account_item";
export const isCertifiedOrder = ({ isOrderCertified }: TransactionModel) => isOrderCertified === 1;
export const statusOf = ({ statusTransaction }: TransactionModel) => orderStatusFromCode(statusTransaction);

/** The seller has done his part: the parcel is with the courier, or already there. */
export const isSent = (order: TransactionModel) =>
  ["onDelivery", "delivered", "complained", "complete"].includes(statusOf(order));

/** Money is never asked for twice, whatever this version makes of an order's state. */
export const isPaid = ({ statusPayment }: TransactionModel) => statusPayment?.toUpperCase() === "PAID";

/** How the card of an order in a list names its state. */
export function cardStatusLabel(order: TransactionModel): StatusLabel {
  if (isTopup(order)) return topupStatusLabel(cardTopupStatusOf(order));
  if (awaitsPickup(order)) return { label: "Request Pickup ", tone: "running" };
  return orderStatusLabel(statusOf(order), { isCertified: isCertifiedOrder(order) });
}

/** The same on the order's own page, which also tells of a buyer who wants to cancel. */
export function orderStatusLine(order: TransactionModel): StatusLabel {
  if (order.requestCancelStatus === "pending") return { label: "Diproses", tone: "asked" };
  if (awaitsPickup(order)) return { label: "Request Pickup", tone: "asked" };
  return orderStatusLabel(statusOf(order), { isCertified: isCertifiedOrder(order) });
}

/** A courier is booked, but has not been there. */
const awaitsPickup = (order: TransactionModel) => !!order.bookingCode && statusOf(order) === "waitDelivery";
