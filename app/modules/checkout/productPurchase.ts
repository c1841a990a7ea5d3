import { addressIdOf } from "../address/address.model";
import type { Purchase } from "../payment/beginPayment";
import { submitProductCheckout } from "./checkout.service";
import { productTotals } from "./checkoutTotals";
import { lineOf, type ProductCheckoutState } from "./productCheckout.bloc";

export const totalsOf = (state: ProductCheckoutState) =>
  productTotals(lineOf(state), state.parcel, state.checkout.woodenPackingFee);

/** What is ordered and paid, as the buyer sees it; null while something lacks. */
export function purchaseOf(state: ProductCheckoutState): Purchase | null {
  const { checkout, address, productVariantId, qty, parcel } = state;
  const { courier, isInsurance, isWoodPacking } = parcel;
  const totals = totalsOf(state);
  if (!courier || totals.total === null) return null;

  const goods = { productId: checkout.productModel.id, productVariantId, qty };
  const order = { ...goods, addressId: addressIdOf(address), courierCode: courier.code, isInsurance, isWoodPacking };
  return {
    kind: "product",
    totals,
    goodsCount: 1,
    user: checkout.user,
    paymentMethods: checkout.payments,
    latestPaymentMethod: checkout.latestPaymentMethod,
    order: (payment) => submitProductCheckout({ ...order, ...payment }),
  };
}
