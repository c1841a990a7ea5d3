import { list, model, money, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "@/modules/payment/payment.model";
import { UserModel } from "@/modules/profile/profile.model";
import { CartModel } from "./cart.model";

/** The data that the server prepares for the purchase of the selected lines. */
export const CartCheckoutModel = record("CartCheckoutModel", {
  user: model(UserModel),
  cart: list(CartModel, { required: true }),
  /** The fee for each wooden crate. The server sends it as text. */
  woodenPackingFee: money(),
  paymentMethod: list(PaymentModel, { required: true }),
  /** The channel code of the payment method that the buyer used last time. */
  latestPaymentMethod: text(),
});
export type CartCheckoutModel = RecordOf<typeof CartCheckoutModel>;
