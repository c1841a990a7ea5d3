import { ApiError } from "@/core/api";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { pushNamedRoute, returnToPage, untilLeft } from "@/core/navigator";
import { handedOver } from "@/core/page";
import { isJsonObject, wholeNumber } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import { beginPayment, type Purchase, type TopupFacts } from "../payment/beginPayment";
import { ProfileBloc, ProfileEvent } from "../profile/profile.bloc";
import { priceToPay } from "./nominals";
import type { VoucherTopupProductModel } from "./topup.model";
import {
  getVoucherTopupPreCheckout,
  postVoucherTopupCheckout,
  type VoucherTopupPreCheckoutModel,
} from "./topupCheckout.service";
import { showErrorSheet, showErrorSheetWithRetry } from "./view/widget/checkoutSheets";

export type TopupKind = "topup" | "voucher" | "pulsa" | "package";

/** What somebody has chosen, and for whom. */
export interface ChosenTopup {
  readonly kind: TopupKind;
  readonly productId: number;
  /** Names the game or the phone company that sells it. */
  readonly slug: string;
  /** What the marketplace is told of him. */
  readonly additionalData: readonly string[];
  /** The same, as people read it. */
  readonly recipient: TopupFacts["recipient"];
  /** Loads again what there is to choose from, and chooses this of it. Until that is there, nothing can be paid. */
  readonly reload: (productId: number | null) => Promise<unknown>;
}

/** A top-up that is ready to be paid. */
export interface TopupPurchase extends Purchase {
  readonly kind: "topup";
  readonly topup: TopupFacts;
  readonly topupKind: TopupKind;
  /** With the prices that hold now. */
  readonly product: VoucherTopupProductModel;
}

/**
 * Asks what the choice costs now and how it can be paid, and leads on: a game's to the payment, a phone's first to its
 * confirmation, since numbers are easily mistyped. It ends when the page is left.
 */
export async function preCheckout(chosen: ChosenTopup): Promise<void> {
  const left = untilLeft();
  try {
    const [checkout] = await Promise.all([
      getVoucherTopupPreCheckout(chosen, left),
      // for what is in the wallet now
      read(ProfileBloc).add(ProfileEvent.started()),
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

/** What each open confirmation asks about. A reloaded one has lost it. */
export const confirmations = handedOver<TopupPurchase>();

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
    // the order names no price: the marketplace would take whatever it costs by then
    async changes(signal) {
      const { product: now } = await getVoucherTopupPreCheckout(chosen, signal);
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

/** When the price has changed, there is no way on but back to the choice, with what it costs now. */
function letChooseAgain(message: string | null, { kind, productId, reload }: ChosenTopup) {
  showErrorSheet(message, {
    reload: () => reload(productId),
    leadBack: () => returnToPage(isForPhone(kind) ? "topup-pulsa-checkout" : "topup-game-checkout"),
  });
}
