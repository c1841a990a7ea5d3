import { apiGet, apiPost } from "@/core/api";
import { bool, isJsonObject, money, record, text } from "@/core/record";
import type { PaymentModel } from "@/modules/payment/payment.model";
import { PaymentDetailModel } from "./paymentDetail.model";

/** Whether an amount can be paid with a method, and for which fee. */
export type PaymentMethodCheck =
  { readonly isAvailable: true; readonly fee: number } | { readonly isAvailable: false; readonly reason: string };

export async function checkPaymentMethod(
  amount: number,
  { channelCode }: PaymentModel,
  signal: AbortSignal,
): Promise<PaymentMethodCheck> {
  const fields = { amount: String(amount), payment_method: channelCode };
  const options = { fields, signal, isRepeatable: true };
  const { status, description, fee } = (await apiPost("/order/check/payment-method", options)).data(CheckedMethod);
  if (status === false) return { isAvailable: false, reason: description };
  if (fee === null) throw new TypeError("The server named no fee");
  return { isAvailable: true, fee };
}
const CheckedMethod = record("CheckedMethod", { status: bool(), description: text({ or: "" }), fee: money() });

/**
 * Loads an invoice. The type is the kind of invoice that the id belongs to: "product", "topup_and_voucher",
 * "complaint_charge" …
 */
export async function getDetailOrder(id: number, type: string, signal: AbortSignal): Promise<PaymentDetailModel> {
  const options = { query: { type }, signal };
  return (await apiGet(`/order/checkout/payment/${id}`, options)).data(PaymentDetailModel);
}

/** Returns the amount of the member's unpaid order with this payment method. Null if there is none. */
export async function getPendingOrder({ channelCode }: PaymentModel, signal: AbortSignal): Promise<number | null> {
  const options = { handleError: true, asSnackBar: true, signal };
  const order = (await apiGet(`/order/pending/${channelCode}`, options)).data();
  return isJsonObject(order) ? Number(order.total) : null;
}
