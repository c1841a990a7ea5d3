import { tryTwice } from "@/core/api";
import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { logError } from "@/core/log";
import { leaveSignal, pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { getAddresses } from "@/modules/address/address.service";
import { lacksDistrict, tellWithoutDistrict } from "@/modules/address/incompleteAddress";
import { showNoAddressSheet } from "@/modules/address/NoAddressSheet";
import { beginPayment } from "@/modules/payment/beginPayment";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import { getProductVariant } from "@/modules/product/product.service";
import { type AddressModel, addressIdOf, usualAddressIn } from "@/modules/profile/address.model";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { CheckoutTransactionModel } from "./checkout.model";
import { getAccountItemCheckout, getProductCheckout, submitAccountItemCheckout } from "./checkout.service";
import { noticeOfChange } from "./noticeOfChange";

export const CheckoutEvent = events<{
  /**
   * Starts the purchase of goods that are sent to an address. With `isChoiceOpen`, the buyer of a product with variants
   * has to choose a variant first.
   */
  getDetailCheckout: { productId: number; productVariantId: number | null; qty: number; isChoiceOpen: boolean };
  /** Starts the purchase of a game account or item, with the buyer's answers to the seller's questions. */
  preCheckoutAccountItem: { productId: number; additionalData: readonly AdditionalDataModel[] };
}>("CheckoutEvent");

export const CheckoutState = record("CheckoutState", {
  /** The ids of the products whose checkout is being prepared. */
  preparing: value<readonly number[]>([]),
});
export type CheckoutState = RecordOf<typeof CheckoutState>;

/** Prepares the purchase of a single product. Opens its checkout, or the payment page for a game account or item. */
export class CheckoutBloc extends Bloc<EventOf<typeof CheckoutEvent>, CheckoutState> {
  protected readonly handlers = this.define({
    getDetailCheckout: droppable(
      ({ productId, productVariantId, qty, isChoiceOpen }, work) =>
        this.#prepare(productId, work, async (signal) => {
          const choice = isChoiceOpen ? await getProductVariant(productId, signal) : null;
          if (choice?.variants.length) return () => letChoose(productId);

          const address = usualAddressIn(await getAddresses(signal));
          if (!address) return showNoAddressSheet;
          if (lacksDistrict(address)) return () => tellWithoutDistrict(address);
          const purchase = { addressId: addressIdOf(address), productId, productVariantId, qty, isWoodPacking: false };
          const checkoutData = await getProductCheckout(purchase, signal, { handleError: true });
          const begun = { checkoutData, selectedAddress: address, productVariantId, quantity: qty };
          const goods = { product_id: productId, product_variant_id: productVariantId };
          return () => checkouts.to(pushNamedRoute("checkout", goods).entry, begun);
        }),
      { group: "purchase", by: ({ productId }) => productId },
    ),

    preCheckoutAccountItem: droppable(
      ({ productId, additionalData }, work) =>
        this.#prepare(productId, work, async (signal) => {
          const { productModel, user, payments, latestPaymentMethod } = await getAccountItemCheckout(productId, signal);
          const { price: total } = productModel;
          if (total === null) throw new TypeError("The server named no price");
          return () =>
            beginPayment({
              kind: "accountItem",
              totals: { goods: total, delivery: 0, woodPacking: 0, insurance: 0, total },
              goodsCount: 1,
              user,
              paymentMethods: payments,
              latestPaymentMethod,
              async changes(signal) {
                const present = await tryTwice(() => getAccountItemCheckout(productId, signal));
                return noticeOfChange([productModel], [present.productModel]);
              },
              order: (payment) => submitAccountItemCheckout({ productId, qty: 1, additionalData, ...payment }),
            });
        }),
      { group: "purchase", by: ({ productId }) => productId },
    ),
  });

  constructor() {
    super(CheckoutState());
  }

  /**
   * Loads what a purchase needs, then opens the next page. If the buyer has left the page or sheet where the purchase
   * began, the purchase is cancelled, and no page opens.
   */
  async #prepare(
    productId: number,
    { emit }: Work<CheckoutState>,
    load: (signal: AbortSignal) => Promise<() => unknown>,
  ) {
    const left = leaveSignal();
    emit(CheckoutState({ preparing: [...this.state.preparing, productId] }));
    try {
      const goOn = await load(left);
      if (!left.aborted) goOn();
    } catch (error) {
      if (left.aborted) return;
      logError("purchase", error);
      showFailure(error);
    } finally {
      emit(CheckoutState({ preparing: this.state.preparing.filter((id) => id !== productId) }));
    }
  }
}

function letChoose(productId: number) {
  pushNamedRoute("product", { product_id: productId });
  showSnackBar("Produk varian wajib diisi", { kind: "error" });
}

/** The purchase of one product, without the buyer's choices for the parcel. */
export interface ProductCheckout {
  readonly checkoutData: CheckoutTransactionModel;
  /** The delivery address, which the buyer can change. Null if the chosen address was deleted. */
  readonly selectedAddress: AddressModel | null;
  readonly productVariantId: number | null;
  readonly quantity: number;
}

/** The initial data of each open checkout page. A reloaded page has lost its data. */
export const checkouts = pageData<ProductCheckout>();
