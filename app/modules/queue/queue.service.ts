import { apiGet, apiPost, nullIfGone } from "@/core/api";
import { isJsonObject, list, model, type RecordOf, record, text } from "@/core/record";
import type { OrderPayment } from "@/modules/payment/beginPayment";
import { PaymentModel } from "@/modules/payment/payment.model";
import { ProductModel } from "@/modules/product/product.model";
import { UserModel } from "@/modules/profile/profile.model";
import { newOrderIn } from "@/modules/transaction/newOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { QueueModel } from "./queue.model";

/**
 * Loads the products for which the member is among the three highest bidders, after the bidding has ended. If there are
 * none, the server may send no list, null or a 404.
 */
export async function getQueue(signal: AbortSignal): Promise<readonly QueueModel[]> {
  const response = await nullIfGone(apiGet("/auction/queue", { signal }));
  const page = response?.data();
  return entries.read(isJsonObject(page) ? page.data : page, () => undefined);
}
const entries = list(QueueModel, { or: [] });

/** The checkout data for a winner who has already paid the price, and only owes the difference to the bid. */
const CheckoutTopupTransactionModel = record("CheckoutTopupTransactionModel", {
  user: model(UserModel),
  product: model(ProductModel),
  paymentMethod: list(PaymentModel, { required: true }),
  latestPaymentMethod: text(),
});
type CheckoutTopupTransactionModel = RecordOf<typeof CheckoutTopupTransactionModel>;

export async function getCheckoutTopup(productId: number, signal: AbortSignal): Promise<CheckoutTopupTransactionModel> {
  const options = { handleError: true, signal };
  return (await apiGet(topupPath(productId), options)).data(CheckoutTopupTransactionModel);
}

export async function checkoutTopup(
  productId: number,
  amount: number,
  { paymentMethod, isUsingBalance }: OrderPayment,
): Promise<TransactionModel> {
  const fields = {
    payment_method: paymentMethod,
    amount: String(amount),
    is_using_balance: isUsingBalance ? "1" : "0",
  };
  const options = { handleError: true, asSnackBar: true, fields };
  return newOrderIn(await apiPost(topupPath(productId), options));
}

const topupPath = (productId: number) => `/order/snatch/checkout_topup/${productId}`;
