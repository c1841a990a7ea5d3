import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { type Loaded, there } from "@/core/loaded";
import { logError } from "@/core/log";
import { pushNamedRoute, untilLeft } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import type { AddressModel } from "../address/address.model";
import { getAddresses } from "../address/address.service";
import type { AdditionalDataModel } from "../product/product.model";
import type { CheckoutTransactionModel } from "./checkout.model";
import { getAccountItemCheckout, getProductCheckout } from "./checkout.service";
import { showNoAddressSheet } from "./view/widget/showNoAddressSheet";

export const CheckoutEvent = events<{
  /** Buys goods that are sent to an address. */
  getDetailCheckout: { productId: number; productVariantId: number | null; qty: number };
  /** Buys an account or an item of a game, with the buyer's answers to the seller's questions. */
  preCheckoutAccountItem: { productId: number; additionalData: readonly AdditionalDataModel[] };
}>("CheckoutEvent");

export const CheckoutState = record("CheckoutState", {
  /** The products whose purchase is being prepared. */
  preparing: value<readonly number[]>([]),
  /** The purchase that was prepared last, and what the buyer has said about it. None before the first. */
  checkoutData: value<Loaded<CheckoutTransactionModel> | null>(null),
  selectedAddress: value<AddressModel | null>(null),
  productVariantId: value<number | null>(null),
  quantity: value(1),
  additionalData: value<readonly AdditionalDataModel[]>([]),
});
export type CheckoutState = RecordOf<typeof CheckoutState>;

/** Buys one product without the cart. */
export class CheckoutBloc extends Bloc<EventOf<typeof CheckoutEvent>, CheckoutState> {
  protected readonly handlers = this.define({
    getDetailCheckout: droppable(
      ({ productId, productVariantId, qty }, work) =>
        this.#prepare(productId, work, async (signal) => {
          const [selectedAddress] = await getAddresses(signal);
          if (!selectedAddress) return { goOn: showNoAddressSheet };

          if (selectedAddress.id === null) throw new TypeError("An address without a number");
          const purchase = { addressId: selectedAddress.id, productId, productVariantId, qty, isWoodPacking: false };
          const checkoutData = there(await getProductCheckout(purchase, signal));
          return {
            prepared: { checkoutData, selectedAddress, productVariantId, quantity: qty },
            goOn: () => pushNamedRoute("checkout"),
          };
        }),
      { group: "purchase", by: ({ productId }) => productId },
    ),

    preCheckoutAccountItem: droppable(
      ({ productId, additionalData }, work) =>
        this.#prepare(productId, work, async (signal) => {
          const checkout = await getAccountItemCheckout(productId, signal);
          const total = checkout.productModel.price ?? 0;
          return {
            prepared: { checkoutData: there(checkout), additionalData },
            goOn: () => pushNamedRoute("payment", { total, is_cart: false, is_account_item: true }),
          };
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
  async #prepare(productId: number, { emit }: Work<CheckoutState>, load: (signal: AbortSignal) => Promise<Prepared>) {
    const left = untilLeft();
    emit(this.state.copyWith({ preparing: [...this.state.preparing, productId] }));
    try {
      const { prepared, goOn } = await load(left);
      if (left.aborted) return;
      if (prepared) emit(CheckoutState({ ...prepared, preparing: this.state.preparing }));
      goOn();
    } catch (error) {
      if (left.aborted) return;
      logError("purchase", error);
      showFailure(error);
    } finally {
      emit(this.state.copyWith({ preparing: this.state.preparing.filter((id) => id !== productId) }));
    }
  }
}

interface Prepared {
  readonly prepared?: Partial<Omit<CheckoutState, "preparing">>;
  /** Opens what comes next. */
  readonly goOn: () => void;
}
