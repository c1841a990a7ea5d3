import { anyText, dateTime, int, json, list, model, money, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "./payment.model";

/** What is paid for: the first product of an order. */
export const ProductOrder = record("ProductOrder", {
  id: int(),
  storeId: int(),
  name: text(),
  price: money(),
  stock: int(),
  link: text(),
  qty: int(),
  countSale: int(),
  fee: money(),
  imageablePath: text(),
  type: text(),
});
export type ProductOrder = RecordOf<typeof ProductOrder>;

/** Something to read, offered with a payment. */
export const PaymentArticle = record("PaymentArticle", {
  title: text({ or: "" }),
  link: text({ or: "" }),
  image: text({ or: "" }),
  ctaText: text({ or: "" }),
});
export type PaymentArticle = RecordOf<typeof PaymentArticle>;

/** How an invoice is paid, what is on it, and whether it has been paid. */
export const PaymentDetailModel = record("PaymentDetailModel", {
  invoiceNumber: text(),
  buyerId: int(),
  /** The fee of the payment method. */
  admintrf: money({ key: "admin_trf" }),
  name: text(),
  regionCode: int(),
  address: text(),
  addressAlias: text(),
  phone: anyText(),
  email: text(),
  countStore: int(),
  /** "PAID" once the money is there. */
  statusPayment: text(),
  paymentChannel: text(),
  status: int(),
  paymentCurrency: text(),
  updatedAt: dateTime(),
  createdAt: dateTime(),
  id: int(),
  countProduct: int(),
  amount: money(),
  /** What a won bid costs on top of the price. */
  amountSnatch: money(),
  shippingFee: money(),
  woodPackingFee: money(),
  fee: money(),
  total: money(),
  paymentCode: json(),
  /** The number of the virtual account, or what the QR code says. */
  accountNumber: anyText(),
  paymentMethod: text(),
  /** Until when the invoice can be paid. */
  expiredAt: dateTime(),
  paymentExpiredAt: dateTime(),
  url: text(),
  /** How many products there are besides the first. */
  productCount: int(),
  product: model(ProductOrder),
  paymentMethodChannel: model(PaymentModel),
  articles: list(PaymentArticle, { key: "article", or: [] }),
  insurance: money(),
});
export type PaymentDetailModel = RecordOf<typeof PaymentDetailModel>;

/** The money is still on its way, or never came. Whatever else the provider says of an invoice, it has been paid. */
export const isUnpaid = ({ statusPayment }: PaymentDetailModel) =>
  statusPayment === "PENDING" || statusPayment === "EXPIRED";
