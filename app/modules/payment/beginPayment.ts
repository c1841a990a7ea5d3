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
  /** Some texts on the payment page and the type of the invoice depend on the kind. */
  readonly kind: "cart" | "product" | "accountItem" | "bid" | "complaint" | "topup";
  readonly totals: CheckoutTotals;
  /** The number of different products or variants, regardless of their quantities. */
  readonly goodsCount: number;
  /** The member whose wallet can pay. */
  readonly user: UserModel | null;
  readonly paymentMethods: readonly PaymentModel[];
  /** The channel code of the payment method that the buyer used last time. */
  readonly latestPaymentMethod: string | null;
  /**
   * Checks just before the order whether something has changed since the buyer saw the purchase. If so, returns a
   * message for the buyer, and nothing is ordered. Otherwise returns an empty text.
   */
  readonly changes?: (signal: AbortSignal) => Promise<string>;
  /** Handles a change that `changes` has found. If missing, the payment page closes, and the message is shown. */
  readonly onChange?: (change: string) => void;
  /** Places the order. It is called at most once for each tap on "Bayar". */
  readonly order: (payment: OrderPayment) => Promise<TransactionModel>;
  /** Handles a refusal by the server. If missing, only the server's message is shown. */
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
  /** The recipient's data, such as the phone number. */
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
 * one order at a time, and opens the page on which the order is paid, or the success page if the wallet has paid
 * everything. `order` must send what the buyer has seen, so it holds the values itself and reads no bloc. A checkout
 * below the payment page loads its data again with `useRenewal`, because the order may have been refused.
 */
export function beginPayment(purchase: Purchase) {
  const opened = purchase.kind === "topup" ? pushNamedRoute("payment-voucher-topup") : openPayment(purchase);
  purchases.to(opened.entry, purchase);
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
