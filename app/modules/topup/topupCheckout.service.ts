import { apiGet, apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list, model, type RecordOf, record, text } from "@/core/record";
import type { OrderPayment } from "../payment/beginPayment";
import { PaymentModel } from "../payment/payment.model";
import { newOrderIn } from "../transaction/newOrder";
import type { TransactionModel } from "../transaction/transaction.model";
import { VoucherTopupProductModel } from "./topup.model";

/** What the marketplace prepares for the payment of one product. */
const VoucherTopupPreCheckoutModel = record("VoucherTopupPreCheckoutModel", {
  product: model(VoucherTopupProductModel, { required: true }),
  paymentMethods: list(PaymentModel, { or: [] }),
  latestPaymentMethod: text(),
});
export type VoucherTopupPreCheckoutModel = RecordOf<typeof VoucherTopupPreCheckoutModel>;

export async function getVoucherTopupPreCheckout(
  productId: number,
  signal: AbortSignal,
): Promise<VoucherTopupPreCheckoutModel> {
  const options = { headers: authorizedHeaders, signal };
  return (await apiGet(checkoutPath(productId), options)).data(VoucherTopupPreCheckoutModel);
}

/** Orders. The data say whom the top-up is for: a phone number, or what a game knows its player by. */
export async function postVoucherTopupCheckout(
  productId: number,
  additionalData: readonly string[],
  { paymentMethod, isUsingBalance }: OrderPayment,
): Promise<TransactionModel> {
  const options = {
    headers: async () => ({ ...(await authorizedHeaders()), "Content-Type": "application/json" }),
    fields: JSON.stringify({
      payment_method: paymentMethod,
      additional_data: additionalData.length ? additionalData : undefined,
      is_using_balance: String(isUsingBalance),
    }),
  };
  return newOrderIn(await apiPost(checkoutPath(productId), options));
}

const checkoutPath = (productId: number) => `/voucher-topup/checkout/${productId}`;
