import { intOrText, list, model, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "../payment/payment.model";
import { UserModel } from "../profile/profile.model";
import { CartModel } from "./cart.model";

/** What the server prepares for a purchase of everything that is chosen in the cart. */
export const CartCheckoutModel = record(
  "CartCheckoutModel",
  {
    user: model(UserModel),
    cart: list(CartModel, { required: true, lenient: true }),
    /** For each parcel; the server sends it as text. */
    woodenPackingFee: intOrText(),
    paymentMethod: list(PaymentModel, { required: true, lenient: true }),
    /** By its channel code: what the buyer paid with last time. */
    latestPaymentMethod: text(),
  },
  { lenient: true },
);
export type CartCheckoutModel = RecordOf<typeof CartCheckoutModel>;
