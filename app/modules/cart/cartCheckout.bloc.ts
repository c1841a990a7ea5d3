import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { follow, isLoading, type Loaded, load, there, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { getAddresses } from "@/modules/address/address.service";
import { goodsTotal } from "@/modules/checkout/checkoutTotals";
import { noticeOfChange } from "@/modules/checkout/noticeOfChange";
import {
  insurancesFor,
  newParcel,
  type Parcel,
  type ParcelChoice,
  withChoice,
  withFailedOffers,
  withNeeds,
  withoutCourier,
  withRenewedOffers,
  withStoreOffers,
} from "@/modules/checkout/parcel";
import { getShippingDeliveryService, getShippingInsuranceFees } from "@/modules/checkout/shipping.service";
import { type AddressModel, addressIdOf, usualAddressIn } from "@/modules/profile/address.model";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { CartModel } from "./cart.model";
import { getCartCheckout } from "./cart.service";
import type { CartCheckoutModel } from "./cartCheckout.model";
import { goodsIn } from "./cartLines";
import type { CartPurchase } from "./openCartCheckout";

export const CartCheckoutEvent = events<{
  /** Loads the checkout data for the selected lines, for the first time or again. */
  started: void;
  /** Null if the chosen address was deleted. */
  setSelectedAddress: { address: AddressModel | null };
  /**
   * Loads the couriers for a store's parcel. `isWoodPacking` switches the wooden crate on or off; the courier then has
   * to be chosen again.
   */
  getShippingDeliveryService: { store: CartModel; isWoodPacking?: boolean };
  getInsuranceFees: { store: CartModel };
  choose: { store: CartModel; choice: ParcelChoice };
}>("CartCheckoutEvent");

export const CartCheckoutState = record("CartCheckoutState", {
  cartCheckout: value<Loaded<CartCheckoutModel>>(waiting),
  selectedAddress: value<AddressModel | null>(null),
  /** The parcels by the ids of their stores. `parcelOf` also returns a parcel for a store without any choices yet. */
  parcels: value<Readonly<Record<number, Parcel>>>({}),
});
export type CartCheckoutState = RecordOf<typeof CartCheckoutState>;

/** The purchase of all selected lines of the cart. Each open page has its own bloc. */
export class CartCheckoutBloc extends Bloc<EventOf<typeof CartCheckoutEvent>, CartCheckoutState> {
  /** The buyer's choices stay when the session expires and the buyer signs in again. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "cartCheckout", this.#read(work), work)),

    // The couriers depend on the address, so they have to be chosen again.
    setSelectedAddress: ({ address }, { emit }) => {
      const parcels = Object.entries(this.state.parcels).map(([id, parcel]) => [id, withoutCourier(parcel)] as const);
      emit(this.state.copyWith({ selectedAddress: address, parcels: Object.fromEntries(parcels) }));
    },

    getShippingDeliveryService: latest(
      async ({ store, isWoodPacking }, work) => {
        this.add(CartCheckoutEvent.getInsuranceFees({ store }));
        const isSame = isWoodPacking === undefined;
        const ask = (parcel: Parcel) =>
          isSame ? withRenewedOffers(parcel) : withoutCourier(parcel, waiting).copyWith({ isWoodPacking });
        this.#change(store, ask, work);
        // after a change of address, the parcel no longer waits for these offers, and they are ignored
        const answer = (change: (parcel: Parcel) => Parcel) =>
          this.#change(store, (parcel) => (isLoading(parcel.offers) ? change(parcel) : parcel), work);
        try {
          const offers = await getShippingDeliveryService(deliveryRequestFor(store, this.state), work.signal);
          answer((parcel) => withStoreOffers(parcel, offers));
        } catch (error) {
          answer((parcel) => withFailedOffers(parcel, error));
          throw error;
        }
      },
      { by: ({ store }) => store.id },
    ),

    getInsuranceFees: latest(
      ({ store }, work) => {
        const insuredPrice = goodsTotal(store.products);
        return follow(getShippingInsuranceFees(insuredPrice, work.signal), {
          get: () => insurancesFor(parcelOf(this.state, store), insuredPrice),
          set: (insurances) => this.#change(store, (parcel) => parcel.copyWith({ insurances, insuredPrice }), work),
        });
      },
      { by: ({ store }) => store.id },
    ),

    choose: ({ store, choice }, work) => this.#change(store, (parcel) => withChoice(parcel, choice), work),
  });

  /** Without `begun`, the bloc loads the checkout data itself. */
  constructor(begun?: CartPurchase) {
    super(CartCheckoutState(begun && { ...begun, cartCheckout: there(begun.cartCheckout) }));
    if (!begun) this.add(CartCheckoutEvent.started());
  }

  /**
   * Loads the checkout data. The buyer's choices stay, also those that are made during the request, but a parcel whose
   * contents have changed loses its courier. For the other parcels, couriers and insurance fees that were loaded before
   * are loaded again.
   */
  async #read({ emit, signal }: Work<CartCheckoutState>): Promise<CartCheckoutModel> {
    const before = valueIn(this.state.cartCheckout)?.cart;
    const usualAddress = before ? null : usualAddressIn(await getAddresses(signal));
    const cartCheckout = await getCartCheckout(signal);
    const parcels = cartCheckout.cart.map((store) => {
      const parcel = parcelOf(this.state, store);
      const isSame = before?.some((last) => equal(contentsOf(last), contentsOf(store)));
      return [store.id, isSame ? parcel : withNeeds(parcel, needsOf(store))] as const;
    });
    const selectedAddress = this.state.selectedAddress ?? usualAddress;
    emit(this.state.copyWith({ selectedAddress, parcels: Object.fromEntries(parcels) }));
    for (const store of cartCheckout.cart) {
      if (parcelOf(this.state, store).offers) this.add(CartCheckoutEvent.getShippingDeliveryService({ store }));
    }
    if (before) showSnackBar(noticeOfChange(goodsIn(before), goodsIn(cartCheckout.cart)));
    return cartCheckout;
  }

  #change(store: CartModel, change: (parcel: Parcel) => Parcel, { emit }: Work<CartCheckoutState>) {
    const parcels = { ...this.state.parcels, [store.id]: change(parcelOf(this.state, store)) };
    emit(this.state.copyWith({ parcels }));
  }
}

export const parcelOf = ({ parcels }: CartCheckoutState, store: CartModel): Parcel =>
  parcels[store.id] ?? newParcel(needsOf(store));

/** Returns what is needed to load the couriers for a store's parcel. */
export const deliveryRequestFor = (store: CartModel, state: CartCheckoutState) => ({
  cartIds: store.products.map(({ cartId }) => cartId),
  addressId: addressIdOf(state.selectedAddress),
  isWoodPacking: parcelOf(state, store).isWoodPacking,
});

/** Returns the contents of a store's parcel, to find out whether they have changed. Prices and stock don't matter. */
const contentsOf = (store: CartModel) => [needsOf(store), store.products.map(({ cartId, qty }) => ({ cartId, qty }))];

const needsOf = ({ products }: CartModel) => ({
  insurance: products.some(({ isInsurance }) => isInsurance === 1),
  woodPacking: products.some(({ isWoodPacking }) => isWoodPacking === 1),
});
