import { addressIdOf } from "../address/address.model";
import { cartTotals, isKnown } from "../checkout/checkoutTotals";
import { noticeOfChange } from "../checkout/noticeOfChange";
import type { Purchase } from "../payment/beginPayment";
import { getCartCheckout, processOrder } from "./cart.service";
import { type CartCheckoutState, goodsIn, parcelOf } from "./cartCheckout.bloc";
import type { CartCheckoutModel } from "./cartCheckout.model";

export function totalsOf(state: CartCheckoutState, { cart, woodenPackingFee }: CartCheckoutModel) {
  const lines = cart.flatMap(({ products }) => products);
  return cartTotals(
    lines,
    cart.map((store) => parcelOf(state, store)),
    woodenPackingFee,
  );
}

/** What is ordered and paid, as the buyer sees it; null while something lacks. */
export function purchaseOf(state: CartCheckoutState, checkout: CartCheckoutModel): Purchase | null {
  const { cart, user, paymentMethod, latestPaymentMethod } = checkout;
  const parcels = cart.flatMap((store) => {
    const { courier, isWoodPacking, isInsurance } = parcelOf(state, store);
    if (!courier) return [];
    const cartIds = store.products.map(({ cartId }) => cartId);
    return [{ cartIds, courierCode: courier.code, isWoodPackage: isWoodPacking, isInsurance }];
  });
  const totals = totalsOf(state, checkout);
  if (parcels.length < cart.length || !isKnown(totals)) return null;

  const order = { addressId: addressIdOf(state.selectedAddress), parcels };
  return {
    kind: "cart",
    totals,
    goodsCount: parcels.flatMap(({ cartIds }) => cartIds).length,
    user,
    paymentMethods: paymentMethod,
    latestPaymentMethod,
    changes: async (signal) => noticeOfChange(goodsIn(cart), goodsIn((await getCartCheckout(signal)).cart)),
    order: (payment) => processOrder({ ...order, ...payment }),
  };
}
