import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { logError } from "@/core/log";
import { pushNamedRoute, readStack } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import type { AddressModel } from "../address/address.model";
import { getAddresses } from "../address/address.service";
import type { AdditionalDataModel, ProductModel } from "../product/product.model";
import type { CheckoutTransactionModel } from "./checkout.model";
import { getAccountItemCheckout, getProductCheckout } from "./checkout.service";
import { showNoAddressSheet } from "./view/widget/showNoAddressSheet";

export const CheckoutEvent = events<{
  /** Buys goods that are sent to an address. */
  getDetailCheckout: { productId: number; productVariantId: number | null; qty: number };
  /** Buys an account or an item of a game. */
  preCheckoutAccountItem: { productId: number };
  /** What the buyer has answered to the questions of a game's item. */
  setAdditionalData: AnswersAbout;
}>("CheckoutEvent");

interface AnswersAbout {
  readonly productId: number;
  readonly additionalData: readonly AdditionalDataModel[];
}

export const CheckoutState = record("CheckoutState", {
  /** The purchase is being prepared. */
  isLoadingBuyNow: value(false),
  checkoutData: value<CheckoutTransactionModel | null>(null),
  selectedAddress: value<AddressModel | null>(null),
  productVariantId: value<number | null>(null),
  quantity: value(1),
  answers: value<AnswersAbout | null>(null),
});
export type CheckoutState = RecordOf<typeof CheckoutState>;

/** Buys one product without the cart. */
export class CheckoutBloc extends Bloc<EventOf<typeof CheckoutEvent>, CheckoutState> {
  protected readonly handlers = this.define({
    getDetailCheckout: droppable(
      ({ productId, productVariantId, qty }, work) =>
        this.prepare(work, async () => {
          const [selectedAddress] = await getAddresses(work.signal);
          if (!selectedAddress) return showNoAddressSheet;

          if (selectedAddress.id === null) throw new TypeError("An address without a number");
          const purchase = { addressId: selectedAddress.id, productId, productVariantId, qty, isWoodPacking: false };
          const checkoutData = await getProductCheckout(purchase, work.signal);
          work.emit(this.state.copyWith({ checkoutData, selectedAddress, productVariantId, quantity: qty }));
          return () => pushNamedRoute("checkout");
        }),
      { group: "purchase" },
    ),

    preCheckoutAccountItem: droppable(
      ({ productId }, work) =>
        this.prepare(work, async () => {
          const checkoutData = await getAccountItemCheckout(productId, work.signal);
          work.emit(this.state.copyWith({ checkoutData, productVariantId: null, quantity: 1 }));
          const total = checkoutData.productModel.price ?? 0;
          return () => pushNamedRoute("payment", { total, is_cart: false, is_account_item: true });
        }),
      { group: "purchase" },
    ),

    setAdditionalData: (answers, { emit }) => emit(this.state.copyWith({ answers })),
  });

  constructor() {
    super(CheckoutState());
  }

  /** Whoever has gone to another page in the meantime is not called back to buy. */
  private async prepare({ emit, signal }: Work<CheckoutState>, load: () => Promise<() => void>) {
    const page = pageOnTop();
    emit(this.state.copyWith({ isLoadingBuyNow: true }));
    try {
      const goOn = await load();
      if (!signal.aborted && pageOnTop() === page) goOn();
    } catch (error) {
      if (signal.aborted) return;
      logError("purchase", error);
      showFailure(error);
    } finally {
      emit(this.state.copyWith({ isLoadingBuyNow: false }));
    }
  }
}

const pageOnTop = () => readStack().findLast(({ kind }) => kind === "page");

/** The questions of a product with the buyer's answers to them; never those to another product's. */
export function additionalDataOf({ answers }: CheckoutState, { id, additionalData }: ProductModel) {
  return answers?.productId === id ? answers.additionalData : additionalData;
}

interface Purchase {
  readonly product: ProductModel;
  readonly productVariantId: number | null;
  readonly qty: number;
}

/** Leads to the page where the purchase is completed. Promises the end of the way there, not of the purchase. */
export function buyNow({ product, productVariantId, qty }: Purchase): Promise<void> {
  const { id: productId, type } = product;
  const event =
    type === "account_item"
      ? CheckoutEvent.preCheckoutAccountItem({ productId })
      : CheckoutEvent.getDetailCheckout({ productId, productVariantId, qty });
  return read(CheckoutBloc).add(event);
}
