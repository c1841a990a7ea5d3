import { ApiError, tryTwice } from "@/core/api";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { leaveSignal, pushNamedRoute, returnToPage } from "@/core/navigator";
import { pageData } from "@/core/page";
import { isJsonObject, wholeNumber } from "@/core/record";
import { beginPayment, type Purchase, type TopupFacts } from "@/modules/payment/beginPayment";
import { ProfileBloc, renewProfile } from "@/modules/profile/profile.bloc";
import { showFailure } from "@/ui/popups/showFailure";
import { showErrorSheet, showErrorSheetWithRetry } from "./checkoutSheets";
import { priceToPay } from "./nominals";
import type { VoucherTopupProductModel } from "./topup.model";
import {
  getVoucherTopupPreCheckout,
  postVoucherTopupCheckout,
  type VoucherTopupPreCheckoutModel,
} from "./topupCheckout.service";

type TopupKind = "topup" | "voucher" | "pulsa" | "package";

/** The selected product and its recipient. */
interface ChosenTopup {
  readonly kind: TopupKind;
  readonly productId: number;
  /** Identifies the game, or the mobile operator's credit or data packages. */
  readonly slug: string;
  /** The recipient's data as sent to the server. */
  readonly additionalData: readonly string[];
  /** The recipient's data as shown to the buyer. */
  readonly recipient: TopupFacts["recipient"];
  /** Reloads the products and selects the product with this id, or none. The buyer can't pay until they are loaded. */
  readonly reload: (productId: number | null) => Promise<unknown>;
}

/** A top-up that is ready to be paid. */
export interface TopupPurchase extends Purchase {
  readonly kind: "topup";
  readonly topup: TopupFacts;
  readonly topupKind: TopupKind;
  /** The product with its current price and fee. */
  readonly product: VoucherTopupProductModel;
}

/**
 * Loads the current price and the payment methods, then opens the payment page. For phone credit and data packages, a
 * confirmation page comes first, since phone numbers are easily mistyped. Stops when the user leaves the page.
 */
export async function preCheckout(chosen: ChosenTopup): Promise<void> {
  const left = leaveSignal();
  try {
    const [checkout] = await Promise.all([
      getVoucherTopupPreCheckout(chosen, left),
      // the profile holds the wallet's current balance
      renewProfile(),
    ]);
    if (left.aborted) return;
    const purchase = purchaseOf(chosen, checkout);
    if (isForPhone(chosen.kind)) confirmations.to(pushNamedRoute("topup-confirmation").entry, purchase);
    else beginPayment(purchase);
  } catch (error) {
    if (left.aborted) return;
    logError("preCheckout", error);
    if (!(error instanceof ApiError)) return showFailure(error);
    answerRefusal(error, chosen, () => void chosen.reload(null));
  }
}

/** The purchase that each open confirmation page shows. A reload of the page loses it. */
export const confirmations = pageData<TopupPurchase>();

function purchaseOf(chosen: ChosenTopup, checkout: VoucherTopupPreCheckoutModel): TopupPurchase {
  const { kind: topupKind, productId, additionalData, recipient } = chosen;
  const { product, paymentMethods, latestPaymentMethod } = checkout;
  const goods = product && priceToPay(product);
  if (!product || goods === null) throw new TypeError("The server named no price");
  const fee = product.fee ?? 0;
  return {
    kind: "topup",
    topupKind,
    product,
    topup: { label: labels[topupKind], name: product.name, fee, recipient },
    totals: { goods, delivery: 0, woodPacking: 0, insurance: 0, total: goods + fee },
    goodsCount: 1,
    user: valueIn(read(ProfileBloc).state.user) ?? null,
    paymentMethods,
    latestPaymentMethod,
    // the order request names no price: without this check, the buyer could be charged another price than the one shown
    async changes(signal) {
      const { product: now } = await tryTwice(() => getVoucherTopupPreCheckout(chosen, signal));
      const isAsSeen = now && priceToPay(now) === goods && (now.fee ?? 0) === fee;
      return isAsSeen ? "" : "Harga produk ini baru saja berubah. Cek lagi ya.";
    },
    onChange: (change) => letChooseAgain(change, chosen),
    order: (payment) => postVoucherTopupCheckout(productId, additionalData, payment),
    onRefusal: (refusal) => answerRefusal(refusal, chosen),
  };
}

const labels: Record<TopupKind, string> = {
  topup: "topup",
  voucher: "voucher",
  pulsa: "Pulsa",
  package: "Paket Data",
};

const isForPhone = (kind: TopupKind) => kind === "pulsa" || kind === "package";

function answerRefusal(refusal: ApiError, chosen: ChosenTopup, retry?: () => void) {
  const { isShown, errorCode, serverMessage, data } = refusal;
  if (isShown) return;
  if (errorCode !== productHasChanged) return showErrorSheetWithRetry(serverMessage, retry);
  const changed = (isJsonObject(data) && wholeNumber(data.product_id)) || chosen.productId;
  letChooseAgain(serverMessage, { ...chosen, productId: changed });
}
const productHasChanged = "EVT-001";

/**
 * Shows the message about a product that has changed, with a button that reloads the products and leads back to the
 * choice.
 */
function letChooseAgain(message: string | null, { kind, productId, reload }: ChosenTopup) {
  showErrorSheet(message, {
    reload: () => reload(productId),
    leadBack: () => returnToPage(isForPhone(kind) ? "topup-pulsa-checkout" : "topup-game-checkout"),
  });
}
