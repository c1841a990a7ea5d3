/*
 * Turns the state of the checkout page into a purchase, and checks it against the server just
 * before it is ordered. The purchase holds on to the state it was made from: `changes` compares
 * present data with it, and `order` submits it. Both totals come from `totalsOf`, so they differ
 * only if the data does.
 */
import { tryTwice } from "@/core/api";
import { changeOfAddress } from "@/modules/address/changeOfAddress";
import { yourBidOn } from "@/modules/bidding/bids";
import { turnStatusOf } from "@/modules/bidding/paymentTurn";
import { noticeOfOrderedTurn } from "@/modules/bidding/unpaidTurn";
import type { Purchase } from "@/modules/payment/beginPayment";
import type { ProductModel } from "@/modules/product/product.model";
import { addressIdOf } from "@/modules/profile/address.model";
import { getProductCheckout, submitProductCheckout } from "./checkout.service";
import { isKnown, productTotals } from "./checkoutTotals";
import { noticeOfChange, noticeOfFees } from "./noticeOfChange";
import { withOffers } from "./parcel";
import { lineOf, type ProductCheckoutState } from "./productCheckout.bloc";
import { withPresentInsurance } from "./shipping.service";

export const totalsOf = (state: ProductCheckoutState) =>
  productTotals(lineOf(state), state.parcel, state.checkoutData.woodenPackingFee);

/** Returns the purchase to pay, with the values that the buyer sees. Null while a choice or a price is missing. */
export function purchaseOf(state: ProductCheckoutState): Purchase | null {
  const { checkoutData, selectedAddress, productVariantId, quantity, parcel } = state;
  const { courier, isInsurance, isWoodPacking } = parcel;
  const totals = totalsOf(state);
  // The totals are also unknown while the fee of a chosen insurance is loading.
  if (!selectedAddress || !courier || !isKnown(totals)) return null;

  const goods = { productId: checkoutData.productModel.id, productVariantId, qty: quantity };
  const order = {
    ...goods,
    addressId: addressIdOf(selectedAddress),
    courierCode: courier.code,
    isInsurance,
    isWoodPacking,
  };
  return {
    kind: "product",
    totals,
    goodsCount: 1,
    user: checkoutData.user,
    paymentMethods: checkoutData.payments,
    latestPaymentMethod: checkoutData.latestPaymentMethod,
    // Goes from one check to the next and returns the first notice found. An empty text means that
    // nothing has changed.
    async changes(signal) {
      const product = checkoutData.productModel;
      // Without a won bid this is false, and no request about the turn is made.
      const ordered = isWon(product) && (await noticeOfOrderedTurn(product.id, signal));
      if (ordered) return ordered;
      const moved = await changeOfAddress(selectedAddress, signal);
      if (moved) return moved;
      const purchase = { ...goods, addressId: order.addressId, isWoodPacking };
      // The two requests don't depend on each other, so they run at the same time.
      const [present, insured] = await Promise.all([
        tryTwice(() => getProductCheckout(purchase, signal)),
        withPresentInsurance(parcel, totals.goods, signal),
      ]);
      const notice = noticeOfChange([product], [present.productModel]);
      // Keeps the buyer's quantity and choices, but takes the prices from the server. `withOffers`
      // finds the courier by its code, so a price that went from 9,000 to 12,000 changes the
      // total.
      const now = totalsOf({ ...state, checkoutData: present, parcel: withOffers(insured, present.shippings) });
      // The fees are compared only if the notice about the goods is empty, as `noticeOfFees`
      // requires.
      return notice || noticeOfFees(totals, now);
    },
    // Sends the choices captured above, not the data that `changes` has loaded.
    order: (payment) => submitProductCheckout({ ...order, ...payment }),
  };
}

/** Whether the buyer has won the right to take the product over from its first buyer, and now has to pay. */
function isWon(product: ProductModel): boolean {
  const bid = yourBidOn(product);
  return bid !== null && turnStatusOf(bid) === "toPay";
}
