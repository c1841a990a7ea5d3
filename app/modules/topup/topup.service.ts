import { apiGet, apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { logError } from "@/core/log";
import { list } from "@/core/record";
import type { PaymentModel } from "../payment/payment.model";
import { newOrderIn } from "../transaction/newOrder";
import type { TransactionModel } from "../transaction/transaction.model";
import { VoucherTopupCategoryModel } from "./topup.model";

/** The games that credit or vouchers are sold for; none when they can't be had. */
export async function getVoucherTopupList(
  type: "topup" | "voucher",
  signal: AbortSignal,
): Promise<readonly VoucherTopupCategoryModel[]> {
  try {
    const answer = await apiGet("/voucher-topup", { query: { type }, headers: authorizedHeaders, signal });
    return answer.data(list(VoucherTopupCategoryModel, { required: true }));
  } catch (error) {
    if (!signal.aborted) logError("getVoucherTopupList", error);
    return [];
  }
}

export async function getVoucherTopupByCategorySlug(
  slug: string,
  signal: AbortSignal,
): Promise<VoucherTopupCategoryModel> {
  return (await apiGet(`/voucher-topup/${slug}`, { headers: authorizedHeaders, signal })).data(
    VoucherTopupCategoryModel,
  );
}

interface TopUpCheckout {
  readonly checkoutId: number;
  readonly paymentMethod: PaymentModel;
  /** Whom the top-up is for: a phone number, or what a game knows its player by. */
  readonly additionalData: readonly string[];
  readonly isUsingBalance: boolean;
}

/** Orders. */
export async function payTopUpCheckout(checkout: TopUpCheckout): Promise<TransactionModel> {
  const { checkoutId, paymentMethod, additionalData, isUsingBalance } = checkout;
  const options = {
    headers: async () => ({ ...(await authorizedHeaders()), "Content-Type": "application/json" }),
    fields: JSON.stringify({
      payment_method: paymentMethod.channelCode,
      additional_data: additionalData.length ? additionalData : undefined,
      is_using_balance: String(isUsingBalance),
    }),
  };
  return newOrderIn(await apiPost(`/voucher-topup/checkout/${checkoutId}`, options));
}
