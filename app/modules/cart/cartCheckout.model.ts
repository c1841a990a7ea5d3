import { list, model, money, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "../payment/payment.model";
import { UserModel } from "../profile/profile.model";
import { CartModel } from "./cart.model";

/** What the server prepares for a purchase of everything that is chosen in the cart. */
export const CartCheckoutModel = record("CartCheckoutModel", {
  user: model(UserModel),
  cart: list(CartModel, { required: true }),
  /** For each parcel; the server sends it as text. */
  woodenPackingFee: money(),
  paymentMethod: list(PaymentModel, { required: true }),
  /** By its channel code: what the buyer paid with last time. */
  latestPaymentMethod: text(),
});
export type CartCheckoutModel = RecordOf<typeof CartCheckoutModel>;
