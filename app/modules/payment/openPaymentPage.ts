import { goToNamedRoute, pushNamedRoute, readStack } from "@/core/navigator";
import { pageData } from "@/core/page";
import { settings } from "@/core/settings";
import { choosePurchases, openPurchases } from "@/modules/transaction/openOrderLists";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { Purchase } from "./beginPayment";

interface About {
  /** Whether nothing remains to be paid, for example because the wallet has covered everything. */
  isPaid?: boolean;
  /** The kind of a purchase that has just been ordered. Undefined for an older order. */
  ordered?: Purchase["kind"];
  /** Whether the wallet has paid at least a part. This is unknown for an older order. */
  usesWallet?: boolean;
}

/**
 * Opens the page on which a new or an older order is paid: with the bank's account number, with the QR code, or the
 * payment provider's own page. If the order is paid already, opens the success page. The new page replaces all pages
 * above the main screen, so that the buyer can't return to a "Bayar" that has already placed its order.
 */
export function openPaymentPage(
  order: TransactionModel,
  { isPaid = order.statusPayment === "PAID", ordered, usesWallet = false }: About = {},
) {
  const isFromQueue = ordered === "bid";
  const { id, type } = ordered ? newInvoiceOf(order, ordered) : invoiceOf(order);
  const invoice: Invoice = { id, type, isFromQueue, usesWallet, orderId: order.idInvoiceToko ?? id };
  const { paymentChannel, accountNumber } = order;
  const about = {
    is_cart: ordered === "cart",
    is_from_queue: isFromQueue,
    is_complaint: isFine(invoice),
    is_voucher_topup: isTopup(invoice),
  };
  const { paymentCode, xenditInvoiceId } = order;
  // the code of the provider's page: usually `xenditInvoiceId` for a new top-up, and `paymentCode` for other orders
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
    // a fine is not among the purchases
    if (ordered === "complaint") goToNamedRoute("center-complaint");
    else if (ordered) openPurchases();
    return showSnackBar("Halaman pembayaran belum siap. Coba beberapa saat lagi ya.", { kind: "error" });
  }
  invoices.to(readStack().at(-1)!, invoice);
}

/** The id of a new order is the id of its invoice. An order from a list may be only one store's part of the invoice. */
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
  type: order ? "topup_and_voucher" : (type ?? "product"),
});

/** Opens the success page for an order or a fine whose payment has arrived. */
export function openPaymentSuccess(invoice: Invoice) {
  if (isFine(invoice)) openFinePaid(invoice.orderId);
  // for the success page, every other type is a "product", such as "account_item" for game accounts
  else openOrderPaid(invoice.id, isTopup(invoice) ? invoice.type : "product");
}

/**
 * Opens the success page for an order. The page opens above all others, because the member may be typing on one of
 * them. Only the page on which this order was to be paid is closed.
 */
export function openOrderPaid(id: number, type: string, isAsked = false) {
  if (openedPages(isAsked).some((page) => page.shows("payment-success", { id }))) return;
  const waiting = waitingPage((invoice) => !isFine(invoice) && invoice.id === id);
  pushNamedRoute("payment-success", { id, type });
  waiting?.close();
  // "back" must lead to the list with this order, not to the list of unpaid orders
  if (readStack().at(-2)?.name === "navigation") choosePurchases();
}

/**
 * Opens the success page for the fine of a complaint, and closes the page on which the fine was to be paid. If
 * `orderId` is null, it closes the first open page that waits for the payment of a fine.
 */
export function openFinePaid(orderId: number | null, isAsked = false) {
  if (openedPages(isAsked).some((page) => page.shows("payment-success-charge", { transaction_id: orderId }))) return;
  const waiting = waitingPage((invoice) => isFine(invoice) && (orderId === null || invoice.orderId === orderId));
  pushNamedRoute("payment-success-charge", { transaction_id: orderId, is_paid: true });
  waiting?.close();
}

/**
 * The pages to search for an open success page. Both the app and a push message may report the same payment, and that
 * must not open the page twice. A tap on the message does open the page again, unless it is on top.
 */
const openedPages = (isAsked: boolean) => readStack().slice(isAsked ? -1 : 0);

function waitingPage(isMeant: (invoice: Invoice) => boolean) {
  return readStack().find((page) => {
    const invoice = invoices.at(page);
    return invoice && isMeant(invoice);
  });
}

/** The invoice of an order or a fine. */
export interface Invoice {
  /** The server finds an invoice by its id and its type. */
  readonly id: number;
  readonly type: string;
  readonly isFromQueue: boolean;
  readonly usesWallet: boolean;
  /** For a fine, the id of the order that the complaint is about: one store's part of an invoice. */
  readonly orderId: number;
}
export const isFine = ({ type }: Invoice) => type === "complaint_charge";
export const isTopup = ({ type }: Invoice) => type === "topup_and_voucher";

/** The invoice of each open page that waits for a payment. A reloaded page has lost its invoice. */
export const invoices = pageData<Invoice>();
