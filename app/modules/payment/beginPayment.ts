import type { ApiError } from "@/core/api";
import { pushNamedRoute } from "@/core/navigator";
import { handedOver } from "@/core/page";
import type { CheckoutTotals } from "../checkout/checkoutTotals";
import type { UserModel } from "../profile/profile.model";
import type { TransactionModel } from "../transaction/transaction.model";
import type { PaymentModel } from "./payment.model";

/** Something that is ready to be ordered and paid. */
export interface Purchase {
  /** What is bought, which decides how the payment page words it. */
  readonly kind: "cart" | "product" | "accountItem" | "bid" | "complaint" | "topup";
  readonly totals: CheckoutTotals;
  /** How many kinds of goods there are, whatever their number of pieces. */
  readonly goodsCount: number;
  /** Whose balance can pay. */
  readonly user: UserModel | null;
  readonly paymentMethods: readonly PaymentModel[];
  /** By its channel code: what the buyer paid with last time. */
  readonly latestPaymentMethod: string | null;
  /**
   * Reads again what is bought, just before it is ordered, and says what is no longer as the buyer has seen it. With an
   * empty text he pays; else he is led back.
   */
  readonly changes?: (signal: AbortSignal) => Promise<string>;
  /** Leads back further than to the page beneath, where that shows what holds no longer. */
  readonly onChange?: (change: string) => void;
  /** Places the order, once for each time that the buyer agrees to pay. */
  readonly order: (payment: OrderPayment) => Promise<TransactionModel>;
  /** Answers when the order is refused. Without it, the server's words are all. */
  readonly onRefusal?: (refusal: ApiError) => void;
  readonly topup?: TopupFacts;
}

/** What only a top-up tells. */
export interface TopupFacts {
  /** "Pulsa" or "voucher", as the payment page calls it. */
  readonly label: string;
  readonly name: string;
  /** What the marketplace charges on top of the price. */
  readonly fee: number;
  /** Whom it is for. */
  readonly recipient: readonly { readonly label: string; readonly value: string }[];
}

/** What an order says about its payment. */
export interface OrderPayment {
  /** A channel code. */
  readonly paymentMethod: string;
  readonly isUsingBalance: boolean;
}

/**
 * Opens the payment page, the one way from every checkout to its order:
 *
 *     beginPayment({ kind: "cart", totals, …, order: (payment) => processOrder({ addressId, parcels, ...payment }) });
 *
 * The page asks for the method and the PIN, warns of an unpaid transaction, has the order placed, one at a time, and
 * opens the page on which it is paid. `order` sends what the buyer has seen, so it holds its values and reads no bloc.
 * The promise ends when he comes back without having ordered: what was refused may be shown anew.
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

/** What each open payment page is for. A reloaded one has lost it. */
export const purchases = handedOver<Purchase>();
