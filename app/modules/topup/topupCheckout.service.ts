import { apiGet, apiPost } from "@/core/api";
import { list, model, type RecordOf, record, text } from "@/core/record";
import type { OrderPayment } from "@/modules/payment/beginPayment";
import { PaymentModel } from "@/modules/payment/payment.model";
import { newOrderIn } from "@/modules/transaction/newOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { priceToPay } from "./nominals";
import { VoucherTopupProductModel } from "./topup.model";
import { getVoucherTopupByCategorySlug } from "./topup.service";

/** The server's checkout data for one product: its current price and the payment methods. */
const VoucherTopupPreCheckoutModel = record("VoucherTopupPreCheckoutModel", {
  product: model(VoucherTopupProductModel),
  paymentMethods: list(PaymentModel, { or: [] }),
  latestPaymentMethod: text(),
});
export type VoucherTopupPreCheckoutModel = RecordOf<typeof VoucherTopupPreCheckoutModel>;

/** Loads the checkout data of a product. A price or fee that is missing there is taken from the current catalogue. */
export async function getVoucherTopupPreCheckout(
  { productId, slug }: { productId: number; slug: string },
  signal: AbortSignal,
): Promise<VoucherTopupPreCheckoutModel> {
  const checkout = (await apiGet(checkoutPath(productId), { signal })).data(VoucherTopupPreCheckoutModel);
  const priced = checkout.product && priceToPay(checkout.product) !== null ? checkout.product : null;
  const fee = checkout.product?.fee ?? null;
  if (priced && fee !== null) return checkout;
  const { products } = await getVoucherTopupByCategorySlug(slug, signal);
  const listed = products.find(({ id }) => id === productId);
  return checkout.copyWith({ product: (priced ?? listed)?.copyWith({ fee: fee ?? listed?.fee }) });
}

/** Places the order. `additionalData` identifies the recipient: a phone number, or the player's data in the game. */
export async function postVoucherTopupCheckout(
  productId: number,
  additionalData: readonly string[],
  { paymentMethod, isUsingBalance }: OrderPayment,
): Promise<TransactionModel> {
  const json = {
    payment_method: paymentMethod,
    additional_data: additionalData.length ? additionalData : undefined,
    is_using_balance: String(isUsingBalance),
  };
  return newOrderIn(await apiPost(checkoutPath(productId), { json }));
}

const checkoutPath = (productId: number) => `/voucher-topup/checkout/${productId}`;
