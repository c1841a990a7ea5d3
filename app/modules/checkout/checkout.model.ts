import { list, model, money, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "@/modules/payment/payment.model";
import { ProductModel } from "@/modules/product/product.model";
import { UserModel } from "@/modules/profile/profile.model";
import { ShippingDeliveryServiceModel } from "./shipping.model";

/** The data that the server prepares for the purchase of a single product, without the cart. */
export const CheckoutTransactionModel = record("CheckoutTransactionModel", {
  user: model(UserModel, { required: true }),
  productModel: model(ProductModel, { key: "product", required: true }),
  shippings: list(ShippingDeliveryServiceModel, { key: "shipping_method", or: [] }),
  payments: list(PaymentModel, { key: "payment_method", required: true }),
  woodenPackingFee: money(),
  /** The channel code of the payment method that the buyer used last time. */
  latestPaymentMethod: text(),
});
export type CheckoutTransactionModel = RecordOf<typeof CheckoutTransactionModel>;
