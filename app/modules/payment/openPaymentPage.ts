import { goToNamedRoute, pushNamedRoute, readStack } from "@/core/navigator";
import { handedOver } from "@/core/page";
import { settings } from "@/core/settings";
import { openPurchases } from "../transaction/openOrderLists";
import type { TransactionModel } from "../transaction/transaction.model";
import type { Purchase } from "./beginPayment";

interface About {
  /** The wallet has paid for everything. */
  isPaid?: boolean;
  /** What has just been ordered; nothing for an order that has been waiting. */
  ordered?: Purchase["kind"];
}

/**
 * Opens the page on which an order is paid, whether it is new or has been waiting: the bank's account number, the QR
 * code, or the provider's own page. It takes the place of all that is open, so nobody gets back to a "Bayar" that has
 * done its work.
 */
export function openPaymentPage(
  order: TransactionModel,
  { isPaid = order.statusPayment === "PAID", ordered }: About = {},
) {
  const isFromQueue = ordered === "bid";
  const { id, type } = ordered ? newInvoiceOf(order, ordered) : invoiceOf(order);
  const invoice: Invoice = {
    id,
    type,
    isTopup: type === "topup_and_voucher" || order.order !== null,
    isComplaint: type === "complaint_charge",
    isFromQueue,
    orderId: order.idInvoiceToko ?? id,
  };
  const { paymentChannel, accountNumber } = order;
  const about = {
    is_cart: ordered === "cart",
    is_from_queue: isFromQueue,
    is_complaint: invoice.isComplaint,
    is_voucher_topup: invoice.isTopup,
  };
  const webCode = order.paymentCode ?? order.xenditInvoiceId;

  if (isPaid) {
    goToNamedRoute("navigation");
    return openPaymentSuccess(invoice);
  }
  if (paymentChannel === "BCA_VA") goToNamedRoute("payment-bca", about);
  else if (paymentChannel === "QRIS" && accountNumber) {
    goToNamedRoute("payment-qris", { ...about, qr_string_code: accountNumber });
  } else if (webCode) goToNamedRoute("payment-webview", { link: settings.paymentUrl + webCode });
  else return openPurchases();
  invoices.to(readStack().at(-1)!, invoice);
}

/** A new order is its own invoice. One that waits in a list may be a store's part of it. */
const newInvoiceOf = ({ id }: TransactionModel, ordered: Purchase["kind"]) => ({
  id,
  type: ordered === "complaint" ? "complaint_charge" : "product",
});
const invoiceOf = ({ id, invoiceId, type, order }: TransactionModel) => ({
  id: invoiceId ?? id,
  type: type ?? (order ? "topup_and_voucher" : "product"),
});

/** The money is there. The app and the server's message may both notice, so the page that stands already stays. */
export function openPaymentSuccess({ id, isTopup, isComplaint, orderId }: PaidInvoice) {
  const page = readStack().findLast(({ kind }) => kind === "page")?.place;
  if (page?.name === "payment-success" && new RegExp(`\\bid=${id}\\b`).test(page.location)) return;
  if (isComplaint) return openFinePaid(orderId ?? id);
  goToNamedRoute("payment-success", { id, type: isTopup ? "topup_and_voucher" : "product" });
}

/** The same for the fine of an order's complaint. It lies above what is open; the page where it was to be paid goes. */
export function openFinePaid(orderId: number) {
  const pages = readStack();
  const isTold = pages.some(
    ({ place: { name, location } }) =>
      name === "payment-success-charge" && new RegExp(`\\btransaction_id=${orderId}\\b`).test(location),
  );
  if (isTold) return;
  const waiting = pages.find((page) => {
    const invoice = invoices.at(page);
    return invoice?.isComplaint && invoice.orderId === orderId;
  });
  pushNamedRoute("payment-success-charge", { transaction_id: orderId });
  waiting?.close();
}

type PaidInvoice = Pick<Invoice, "id" | "isTopup" | "isComplaint"> & Partial<Pick<Invoice, "orderId">>;

/** What is to be paid. */
export interface Invoice {
  /** Both name it to the server. */
  readonly id: number;
  readonly type: string;
  readonly isTopup: boolean;
  readonly isComplaint: boolean;
  readonly isFromQueue: boolean;
  /** One store's part, of which a fine is. */
  readonly orderId: number;
}

/** The invoice of each open page that waits for a payment. A reloaded one has lost it. */
export const invoices = handedOver<Invoice>();
