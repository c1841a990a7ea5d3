import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { logError } from "@/core/log";
import { pushNamedRoute, untilLeft } from "@/core/navigator";
import { handedOver } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { type AddressModel, addressIdOf, usualAddressIn } from "../address/address.model";
import { getAddresses } from "../address/address.service";
import { lacksDistrict, tellWithoutDistrict } from "../address/incompleteAddress";
import { showNoAddressSheet } from "../address/NoAddressSheet";
import { beginPayment } from "../payment/beginPayment";
import type { AdditionalDataModel } from "../product/product.model";
import { getProductVariant } from "../product/product.service";
import type { CheckoutTransactionModel } from "./checkout.model";
import { getAccountItemCheckout, getProductCheckout, submitAccountItemCheckout } from "./checkout.service";
import { noticeOfChange } from "./noticeOfChange";

export const CheckoutEvent = events<{
  /** Buys goods that are sent to an address. Where nobody has asked yet for a variant, there may be one to choose. */
  getDetailCheckout: { productId: number; productVariantId: number | null; qty: number; isChoiceOpen: boolean };
  /** Buys an account or an item of a game, with the buyer's answers to the seller's questions. */
  preCheckoutAccountItem: { productId: number; additionalData: readonly AdditionalDataModel[] };
}>("CheckoutEvent");

export const CheckoutState = record("CheckoutState", {
  /** The products whose purchase is being prepared. */
  preparing: value<readonly number[]>([]),
});
export type CheckoutState = RecordOf<typeof CheckoutState>;

/** Leads a buyer from a product to the page where its purchase is completed. */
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
              changes: async (signal) =>
                noticeOfChange([productModel], [(await getAccountItemCheckout(productId, signal)).productModel]),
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
   * A purchase belongs to the page or sheet where it is begun. Whoever leaves that has changed his mind: it ends, and no
   * page opens behind his back.
   */
  async #prepare(
    productId: number,
    { emit }: Work<CheckoutState>,
    load: (signal: AbortSignal) => Promise<() => unknown>,
  ) {
    const left = untilLeft();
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

/** One product, ready to be ordered once its buyer has chosen how it is sent. */
export interface ProductCheckout {
  readonly checkoutData: CheckoutTransactionModel;
  /** Where it goes, unless he chooses another address; none once that was deleted. */
  readonly selectedAddress: AddressModel | null;
  readonly productVariantId: number | null;
  readonly quantity: number;
}

/** What each open checkout page begins with. A reloaded one has lost it. */
export const checkouts = handedOver<ProductCheckout>();
