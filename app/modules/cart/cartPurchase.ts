/*
 * Turns the checkout state into totals and into a purchase that can be paid. `purchaseOf` holds on
 * to the state and checkout data it was called with. Its `changes` asks the server again and
 * compares the answers with those held values, while `order` sends the held address and parcels
 * together with the payment.
 */
import { tryTwice } from "@/core/api";
import { changeOfAddress } from "@/modules/address/changeOfAddress";
import { cartTotals, goodsTotal, isKnown } from "@/modules/checkout/checkoutTotals";
import { noticeOfChange, noticeOfFees } from "@/modules/checkout/noticeOfChange";
import { withOffers } from "@/modules/checkout/parcel";
import { getShippingDeliveryService, withPresentInsurance } from "@/modules/checkout/shipping.service";
import type { Purchase } from "@/modules/payment/beginPayment";
import { addressIdOf } from "@/modules/profile/address.model";
import { getCartCheckout, processOrder } from "./cart.service";
import { type CartCheckoutState, deliveryRequestFor, parcelOf } from "./cartCheckout.bloc";
import type { CartCheckoutModel } from "./cartCheckout.model";
import { goodsIn, linesIn } from "./cartLines";

export function totalsOf(state: CartCheckoutState, { cart, woodenPackingFee }: CartCheckoutModel) {
  return cartTotals(
    linesIn(cart),
    cart.map((store) => parcelOf(state, store)),
    woodenPackingFee,
  );
}

/** Returns the purchase to pay, with the values that the buyer sees. Null while a choice or a price is missing. */
export function purchaseOf(state: CartCheckoutState, checkout: CartCheckoutModel): Purchase | null {
  const { cart, user, paymentMethod, latestPaymentMethod } = checkout;
  const parcels = cart.flatMap((store) => {
    const { courier, isWoodPacking, isInsurance } = parcelOf(state, store);
    // A store without a courier adds no entry, which the length check below relies on: 3 stores
    // with 2 couriers give 2 < 3, hence null.
    if (!courier) return [];
    const cartIds = store.products.map(({ cartId }) => cartId);
    return [{ cartIds, courierCode: courier.code, isWoodPackage: isWoodPacking, isInsurance }];
  });
  const totals = totalsOf(state, checkout);
  const { selectedAddress } = state;
  if (!selectedAddress || parcels.length < cart.length || !isKnown(totals)) return null;

  const order = { addressId: addressIdOf(selectedAddress), parcels };
  return {
    kind: "cart",
    totals,
    goodsCount: parcels.flatMap(({ cartIds }) => cartIds).length,
    user,
    paymentMethods: paymentMethod,
    latestPaymentMethod,
    // The checks run one after another, and the first notice ends them: address, then goods, then
    // fees.
    async changes(signal) {
      const moved = await changeOfAddress(selectedAddress, signal);
      if (moved) return moved;
      const present = await tryTwice(() => getCartCheckout(signal));
      const notice = noticeOfChange(goodsIn(cart), goodsIn(present.cart));
      if (notice) return notice;
      // All stores are asked at the same time, and a rejection for one of them rejects `changes`
      // as a whole.
      const offers = cart.map(async (store) => {
        const [couriers, insured] = await Promise.all([
          tryTwice(() => getShippingDeliveryService(deliveryRequestFor(store, state), signal)),
          withPresentInsurance(parcelOf(state, store), goodsTotal(store.products), signal),
        ]);
        return [store.id, withOffers(insured, couriers)] as const;
      });
      // This copy is never emitted, so the parcels on the page stay as they are. It only serves to
      // work out the present totals.
      const now = state.copyWith({ parcels: Object.fromEntries(await Promise.all(offers)) });
      return noticeOfFees(totals, totalsOf(now, present));
    },
    order: (payment) => processOrder({ ...order, ...payment }),
  };
}
