import { goToNamedRoute, readStack } from "@/core/navigator";
import type { Page } from "@/core/page";
import { settings } from "@/core/settings";
import { openPurchases } from "../transaction/openPurchases";
import type { TransactionModel } from "../transaction/transaction.model";

interface About {
  /** The wallet has paid for everything. */
  isPaid?: boolean;
  isFromCart?: boolean;
  /** It is a won bid. */
  isFromQueue?: boolean;
}

/**
 * Opens the page on which an order is paid, whether it is new or has been waiting: the bank's account number, the QR
 * code, or the provider's own page. It takes the place of all that is open, so nobody gets back to a "Bayar" that has
 * done its work.
 */
export function openPaymentPage(
  order: TransactionModel,
  { isPaid = order.statusPayment === "PAID", isFromCart = false, isFromQueue = false }: About = {},
) {
  const invoice = { id: order.invoiceId ?? order.id, type: order.type ?? "product" };
  const isTopup = invoice.type === "topup_and_voucher" || order.order !== null;
  const { paymentChannel, accountNumber } = order;
  const about = {
    is_cart: isFromCart,
    is_from_queue: isFromQueue,
    is_complaint: invoice.type === "complaint_charge",
    is_voucher_topup: isTopup,
  };
  if (isPaid) {
    goToNamedRoute("payment-success", { id: invoice.id, type: isTopup ? "topup_and_voucher" : "product" });
  } else if (paymentChannel === "BCA_VA") {
    goToNamedRoute("payment-bca", about);
    invoices.set(readStack().at(-1)!, invoice);
  } else if (paymentChannel === "QRIS" && accountNumber) {
    goToNamedRoute("payment-qris", { ...about, qr_string_code: accountNumber });
    invoices.set(readStack().at(-1)!, invoice);
  } else {
    const code = order.paymentCode ?? order.xenditInvoiceId;
    if (code) goToNamedRoute("payment-webview", { link: settings.paymentUrl + code });
    else openPurchases();
  }
}

/** Names what is paid to the server. */
export interface Invoice {
  readonly id: number;
  readonly type: string;
}

/** The invoice of each open page that waits for a payment. A reloaded one has lost it. */
export const invoices = new WeakMap<Page, Invoice>();
