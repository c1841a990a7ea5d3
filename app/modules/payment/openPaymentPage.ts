import { goToNamedRoute, pushNamedRoute, readStack } from "@/core/navigator";
import { handedOver } from "@/core/page";
import { settings } from "@/core/settings";
import { showSnackBar } from "@/ui/snackBar";
import { choosePurchases, openPurchases } from "../transaction/openOrderLists";
import type { TransactionModel } from "../transaction/transaction.model";
import type { Purchase } from "./beginPayment";

interface About {
  /** The wallet has paid for everything. */
  isPaid?: boolean;
  /** What has just been ordered; nothing for an order that has been waiting. */
  ordered?: Purchase["kind"];
  /** The wallet has paid its part. Of an order that has been waiting nobody knows. */
  usesWallet?: boolean;
}

/**
 * Opens the page on which an order is paid, whether it is new or has been waiting: the bank's account number, the QR
 * code, or the provider's own page. It takes the place of all that is open, so nobody gets back to a "Bayar" that has
 * done its work.
 */
export function openPaymentPage(
  order: TransactionModel,
  { isPaid = order.statusPayment === "PAID", ordered, usesWallet = false }: About = {},
) {
  const isFromQueue = ordered === "bid";
  const { id, type } = ordered ? newInvoiceOf(order, ordered) : invoiceOf(order);
  const invoice: Invoice = {
    id,
    type,
    isTopup: type === "topup_and_voucher" || order.order !== null,
    isComplaint: type === "complaint_charge",
    isFromQueue,
    usesWallet,
    orderId: order.idInvoiceToko ?? id,
  };
  const { paymentChannel, accountNumber } = order;
  const about = {
    is_cart: ordered === "cart",
    is_from_queue: isFromQueue,
    is_complaint: invoice.isComplaint,
    is_voucher_topup: invoice.isTopup,
  };
  const { paymentCode, xenditInvoiceId } = order;
  // the page of a new top-up goes by the provider's number, all others by the payment's code
  const webCode = ordered === "topup" ? (xenditInvoiceId ?? paymentCode) : (paymentCode ?? xenditInvoiceId);

  if (isPaid) {
    goToNamedRoute("navigation");
    return openPaymentSuccess(invoice);
  }
  if (paymentChannel === "BCA_VA") goToNamedRoute("payment-bca", about);
  else if (paymentChannel === "QRIS" && accountNumber) {
    goToNamedRoute("payment-qris", { ...about, qr_string_code: accountNumber });
  } else if (webCode) goToNamedRoute("payment-webview", { link: settings.paymentUrl + webCode });
  else {
    if (ordered) openPurchases();
    return showSnackBar("Halaman pembayaran belum siap. Coba beberapa saat lagi ya.", { kind: "error" });
  }
  invoices.to(readStack().at(-1)!, invoice);
}

/** A new order is its own invoice. One that waits in a list may be a store's part of it. */
const newInvoiceOf = ({ id }: TransactionModel, ordered: Purchase["kind"]) => ({
  id,
  type: newTypes[ordered] ?? "product",
});
const newTypes: Partial<Record<Purchase["kind"], string>> = {
  complaint: "complaint_charge",
  topup: "topup_and_voucher",
};
const invoiceOf = ({ id, invoiceId, type, order }: TransactionModel) => ({
  id: invoiceId ?? id,
  type: type ?? (order ? "topup_and_voucher" : "product"),
});

/**
 * The money is there. Its success page lies above whatever is open, where somebody may be typing; only the page where
 * this very order was to be paid goes.
 */
export function openPaymentSuccess(paid: PaidInvoice, isAsked = false) {
  const { id, isTopup, isComplaint, orderId, kind = isTopup ? "topup_and_voucher" : "product" } = paid;
  if (isComplaint) return openFinePaid(orderId ?? id, isAsked);
  if (openedPages(isAsked).some((page) => page.shows("payment-success", { id }))) return;
  const waiting = waitingPage((invoice) => !invoice.isComplaint && invoice.id === id);
  pushNamedRoute("payment-success", { id, type: kind });
  waiting?.close();
  // "back" leads to the order, not among those that wait for their money
  if (readStack().at(-2)?.name === "navigation") choosePurchases();
}

/** The same for the fine of an order's complaint. Who doesn't say of which means the one that is being paid. */
export function openFinePaid(orderId: number | null, isAsked = false) {
  if (openedPages(isAsked).some((page) => page.shows("payment-success-charge", { transaction_id: orderId }))) return;
  const waiting = waitingPage((invoice) => invoice.isComplaint && (orderId === null || invoice.orderId === orderId));
  pushNamedRoute("payment-success-charge", { transaction_id: orderId, is_paid: true });
  waiting?.close();
}

/**
 * Both the app and a push message may notice the payment, so a success page that is open already is not opened again. A
 * tap on the message does open it again, unless it is on top.
 */
const openedPages = (isAsked: boolean) => readStack().slice(isAsked ? -1 : 0);

function waitingPage(isMeant: (invoice: Invoice) => boolean) {
  return readStack().find((page) => {
    const invoice = invoices.at(page);
    return invoice && isMeant(invoice);
  });
}

interface PaidInvoice extends Pick<Invoice, "id">, Partial<Pick<Invoice, "isTopup" | "isComplaint" | "orderId">> {
  /** What the marketplace itself has called it, if it told of the money. */
  readonly kind?: string;
}

/** What is to be paid. */
export interface Invoice {
  /** The server finds an invoice by its id and its type. */
  readonly id: number;
  readonly type: string;
  readonly isTopup: boolean;
  readonly isComplaint: boolean;
  readonly isFromQueue: boolean;
  readonly usesWallet: boolean;
  /** One store's part, of which a fine is. */
  readonly orderId: number;
}

/** The invoice of each open page that waits for a payment. A reloaded one has lost it. */
export const invoices = handedOver<Invoice>();
