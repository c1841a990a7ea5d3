import type { ApiError } from "@/core/api";
import { pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import type { UserModel } from "@/modules/profile/profile.model";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import type { PaymentModel } from "./payment.model";

/** The costs of a purchase in rupiah, without the fee of the payment method. */
export interface CheckoutTotals {
  readonly goods: number;
  readonly delivery: number;
  readonly woodPacking: number;
  readonly insurance: number;
  readonly total: number;
}

/** What a checkout hands to the payment page. */
export interface Purchase {
  /** The kind of purchase. It decides the texts on the payment page. */
  readonly kind: "cart" | "product" | "accountItem" | "bid" | "complaint" | "topup";
  readonly totals: CheckoutTotals;
  /** The number of different products, regardless of their quantities. */
  readonly goodsCount: number;
  /** The member whose wallet can pay. */
  readonly user: UserModel | null;
  readonly paymentMethods: readonly PaymentModel[];
  /** The channel code of the payment method that the buyer used last time. */
  readonly latestPaymentMethod: string | null;
  /**
   * Loads the purchase again just before the order, and returns a message if something has changed since the buyer saw
   * the purchase. The buyer then returns to the checkout. If the message is empty, the order is placed.
   */
  readonly changes?: (signal: AbortSignal) => Promise<string>;
  /** Leads the buyer further back after a change, if the page below the payment page shows outdated data. */
  readonly onChange?: (change: string) => void;
  /** Places the order. It is called once each time the buyer agrees to pay. */
  readonly order: (payment: OrderPayment) => Promise<TransactionModel>;
  /** Handles a refused order. If missing, only the server's message is shown. */
  readonly onRefusal?: (refusal: ApiError) => void;
  readonly topup?: TopupFacts;
}

/** What the payment page shows for top-ups only. */
export interface TopupFacts {
  /** The kind of top-up, as the payment page calls it, such as "Pulsa" or "voucher". */
  readonly label: string;
  readonly name: string;
  /** The marketplace's fee on top of the price. */
  readonly fee: number;
  /** Who gets the top-up, such as the phone number. */
  readonly recipient: readonly { readonly label: string; readonly value: string }[];
}

/** The part of an order that concerns its payment. */
export interface OrderPayment {
  /** The channel code of the payment method. */
  readonly paymentMethod: string;
  readonly isUsingBalance: boolean;
}

/**
 * Opens the payment page. Every checkout places its order through this function:
 *
 *     beginPayment({ kind: "cart", totals, …, order: (payment) => processOrder({ addressId, parcels, ...payment }) });
 *
 * The page asks for the payment method, and for the PIN if the wallet pays. It warns of an unpaid transaction, places
 * one order at a time, and opens the page on which the order is paid. `order` must send what the buyer has seen, so it
 * holds the values itself and reads no bloc. The promise resolves when the payment page has closed. A checkout that is
 * still open then may load its data again, because the order may have been refused.
 */
export function beginPayment(purchase: Purchase) {
  const opened = purchase.kind === "topup" ? pushNamedRoute("payment-voucher-topup") : openPayment(purchase);
  purchases.to(opened.entry, purchase);
  return opened;
}

const openPayment = ({ kind, totals }: Purchase) =>
  pushNamedRoute("payment", {
    total: totals.total,
    is_cart: kind === "cart",
    is_from_queue: kind === "bid" || kind === "complaint",
    is_complaint: kind === "complaint",
    is_account_item: kind === "accountItem",
  });

/** The purchase of each open payment page. A reloaded page has lost its purchase. */
export const purchases = pageData<Purchase>();
