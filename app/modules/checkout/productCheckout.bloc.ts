import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { delay } from "@/core/clock";
import { failed, follow, waiting } from "@/core/loaded";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { type AddressModel, addressIdOf } from "../address/address.model";
import type { ProductModel } from "../product/product.model";
import type { ProductCheckout } from "./checkout.bloc";
import { getProductCheckout } from "./checkout.service";
import { goodsTotal } from "./checkoutTotals";
import { noticeOfChange } from "./noticeOfChange";
import { newParcel, type Parcel, type ParcelChoice, withChoice, withOffers, withoutCourier } from "./parcel";
import { getShippingInsuranceFees } from "./shipping.service";

export const ProductCheckoutEvent = events<{
  /** None once the chosen one was deleted. */
  setSelectedAddress: { address: AddressModel | null };
  changeQuantity: { quantity: number };
  setWoodPacking: { isWoodPacking: boolean };
  /** Asks anew for what is shown. */
  refresh: void;
  getInsuranceFees: void;
  choose: ParcelChoice;
}>("ProductCheckoutEvent");

/** What the buyer sees. The parcel's offers are for this very address, quantity and packing. */
export interface ProductCheckoutState extends ProductCheckout {
  readonly parcel: Parcel;
}

/** The purchase of one product. Each open page has its own. */
export class ProductCheckoutBloc extends Bloc<EventOf<typeof ProductCheckoutEvent>, ProductCheckoutState> {
  /** What is bought, and where it goes, stays as its buyer has chosen it when he has to sign in again. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    setSelectedAddress: latest(async ({ address }, work) => {
      const before = this.state;
      const offers = address && waiting;
      work.emit({ ...before, selectedAddress: address, parcel: withoutCourier(before.parcel, offers) });
      if (!address) return;
      try {
        await this.#prepare(work);
      } catch (error) {
        if (work.signal.aborted) return;
        work.emit({ ...this.state, selectedAddress: before.selectedAddress, parcel: before.parcel });
        showFailure(error);
        // the change of address had interrupted another one
        if (before.parcel.offers?.status === "waiting") this.add(ProductCheckoutEvent.refresh());
        throw error;
      }
    }, inTurn),

    // Of quick taps only the last is asked for.
    changeQuantity: latest(async ({ quantity }, work) => {
      work.emit({ ...this.state, quantity, parcel: withoutCourier(this.state.parcel, waiting) });
      await delay(untilNextTap, work.signal);
      if (!work.signal.aborted) await this.#prepare(work);
    }, inTurn),

    setWoodPacking: latest(({ isWoodPacking }, work) => {
      const parcel = withoutCourier(this.state.parcel, waiting).copyWith({ isWoodPacking });
      work.emit({ ...this.state, parcel });
      return this.#prepare(work);
    }, inTurn),

    refresh: latest((_, work) => {
      work.emit({ ...this.state, parcel: this.state.parcel.copyWith({ offers: waiting }) });
      return this.#prepare(work);
    }, inTurn),

    getInsuranceFees: latest((_, { emit, signal }) =>
      follow(getShippingInsuranceFees(goodsTotal([lineOf(this.state)]), signal), {
        get: () => null,
        set: (insurances) => emit({ ...this.state, parcel: this.state.parcel.copyWith({ insurances }) }),
      }),
    ),

    choose: (choice, { emit }) => emit({ ...this.state, parcel: withChoice(this.state.parcel, choice) }),
  });

  constructor(begun: ProductCheckout) {
    const { productModel, shippings } = begun.checkoutData;
    const parcel = newParcel(needsOf(productModel));
    super({ ...begun, parcel: withOffers(parcel, shippings) });
    // the offers so far are for a parcel without a crate
    this.add(parcel.isWoodPacking ? ProductCheckoutEvent.refresh() : ProductCheckoutEvent.getInsuranceFees());
  }

  async #prepare({ emit, signal }: Work<ProductCheckoutState>) {
    const { selectedAddress, checkoutData: last, productVariantId, quantity: qty, parcel } = this.state;
    const purchase = { productId: last.productModel.id, productVariantId, qty, isWoodPacking: parcel.isWoodPacking };
    try {
      const checkoutData = await getProductCheckout({ ...purchase, addressId: addressIdOf(selectedAddress) }, signal);
      if (signal.aborted) return;
      emit({ ...this.state, checkoutData, parcel: withOffers(this.state.parcel, checkoutData.shippings) });
      showSnackBar(noticeOfChange([last.productModel], [checkoutData.productModel]));
      this.add(ProductCheckoutEvent.getInsuranceFees());
    } catch (error) {
      emit({ ...this.state, parcel: this.state.parcel.copyWith({ offers: failed(error) }) });
      throw error;
    }
  }
}

/** Whatever changes what is asked for ends the question before it. */
const inTurn = { group: "checkout" };
const untilNextTap = 300;

const needsOf = ({ is_insurance, isWood }: ProductModel) => ({
  insurance: is_insurance === 1,
  woodPacking: isWood === 1,
});

export const lineOf = ({ checkoutData, quantity }: ProductCheckout) => ({
  price: checkoutData.productModel.price,
  qty: quantity,
});
