import { apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { PaymentModel } from "../payment/payment.model";
import { newOrderIn } from "../transaction/newOrder";
import type { TransactionModel } from "../transaction/transaction.model";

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
