import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { delay } from "@/core/clock";
import { follow, isLoading, waiting } from "@/core/loaded";
import type { ProductModel } from "@/modules/product/product.model";
import { type AddressModel, addressIdOf } from "@/modules/profile/address.model";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { ProductCheckout } from "./checkout.bloc";
import { getProductCheckout } from "./checkout.service";
import { goodsTotal } from "./checkoutTotals";
import { noticeOfChange } from "./noticeOfChange";
import {
  insurancesFor,
  newParcel,
  type Parcel,
  type ParcelChoice,
  withChoice,
  withFailedOffers,
  withOffers,
  withoutCourier,
  withRenewedOffers,
} from "./parcel";
import { getShippingInsuranceFees } from "./shipping.service";

export const ProductCheckoutEvent = events<{
  /** Null if the chosen address was deleted. */
  setSelectedAddress: { address: AddressModel | null };
  changeQuantity: { quantity: number };
  setWoodPacking: { isWoodPacking: boolean };
  /** Loads the checkout data again. The choices stay, unless the chosen courier is no longer available. */
  refresh: void;
  getInsuranceFees: void;
  choose: ParcelChoice;
}>("ProductCheckoutEvent");

/** The state of the checkout page. The parcel's offers depend on the address, the quantity and the wooden crate. */
export interface ProductCheckoutState extends ProductCheckout {
  readonly parcel: Parcel;
}

/** The purchase of one product. Each open page has its own bloc. */
export class ProductCheckoutBloc extends Bloc<EventOf<typeof ProductCheckoutEvent>, ProductCheckoutState> {
  /** The buyer's choices stay when the session expires and the buyer signs in again. */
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
        // the parcel's insurance is not restored: it may have been loaded, or chosen, in the meantime
        const { offers, serviceType, courier } = before.parcel;
        const parcel = this.state.parcel.copyWith({ offers, serviceType, courier });
        work.emit({ ...this.state, selectedAddress: before.selectedAddress, parcel });
        showFailure(error);
        // the change of address had stopped the loading of the couriers, which starts again now
        if (isLoading(offers)) this.add(ProductCheckoutEvent.refresh());
        throw error;
      }
    }, inTurn),

    // Only the last of several quick taps sends a request.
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
      work.emit({ ...this.state, parcel: withRenewedOffers(this.state.parcel) });
      return this.#prepare(work);
    }, inTurn),

    getInsuranceFees: latest((_, { emit, signal }) => {
      const insuredPrice = goodsTotal([lineOf(this.state)]);
      return follow(getShippingInsuranceFees(insuredPrice, signal), {
        get: () => insurancesFor(this.state.parcel, insuredPrice),
        set: (insurances) => emit({ ...this.state, parcel: this.state.parcel.copyWith({ insurances, insuredPrice }) }),
      });
    }),

    choose: (choice, { emit }) => emit({ ...this.state, parcel: withChoice(this.state.parcel, choice) }),
  });

  constructor(begun: ProductCheckout) {
    const { productModel, shippings } = begun.checkoutData;
    const parcel = newParcel(needsOf(productModel));
    super({ ...begun, parcel: withOffers(parcel, shippings) });
    // The loaded offers are for a parcel without a wooden crate. Switching the crate on removes them and loads others.
    const { isWoodPacking } = parcel;
    this.add(
      isWoodPacking ? ProductCheckoutEvent.setWoodPacking({ isWoodPacking }) : ProductCheckoutEvent.getInsuranceFees(),
    );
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
      emit({ ...this.state, parcel: withFailedOffers(this.state.parcel, error) });
      throw error;
    }
  }
}

/** All events that load the checkout data share this group, so that a newer request cancels the previous one. */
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
