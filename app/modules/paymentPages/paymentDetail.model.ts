import { anyText, dateTime, int, json, list, model, money, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "@/modules/payment/payment.model";

/** The first product of an invoice. */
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

/** An article that the success page recommends. */
export const PaymentArticle = record("PaymentArticle", {
  title: text({ or: "" }),
  link: text({ or: "" }),
  image: text({ or: "" }),
  ctaText: text({ or: "" }),
});
export type PaymentArticle = RecordOf<typeof PaymentArticle>;

/** An invoice with its amounts, its payment method and the status of the payment. */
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
  /** For example "PENDING", "EXPIRED" or "PAID". */
  statusPayment: text(),
  paymentChannel: text(),
  status: int(),
  paymentCurrency: text(),
  updatedAt: dateTime(),
  createdAt: dateTime(),
  id: int(),
  countProduct: int(),
  amount: money(),
  /** The amount for a won bid, on top of the product's price. */
  amountSnatch: money(),
  shippingFee: money(),
  woodPackingFee: money(),
  fee: money(),
  total: money(),
  paymentCode: json(),
  /** The number of the virtual account, or the content of the QR code. */
  accountNumber: anyText(),
  paymentMethod: text(),
  /** The deadline for the payment. */
  expiredAt: dateTime(),
  paymentExpiredAt: dateTime(),
  url: text(),
  /** The number of products besides `product`. */
  productCount: int(),
  product: model(ProductOrder),
  paymentMethodChannel: model(PaymentModel),
  articles: list(PaymentArticle, { key: "article", or: [] }),
  insurance: money(),
});
export type PaymentDetailModel = RecordOf<typeof PaymentDetailModel>;

/** Whether the payment is pending or has expired. On the success page, any other status, or none, counts as paid. */
export const isUnpaid = ({ statusPayment }: PaymentDetailModel) =>
  statusPayment === "PENDING" || statusPayment === "EXPIRED";

/** Completes the headline of the success page: "Pembayaran Rp45.000 berhasil!" */
export function stateOfPayment(detail: PaymentDetailModel): string {
  if (detail.statusPayment === "EXPIRED") return "sudah lewat batas waktu.";
  return isUnpaid(detail) ? "sedang kami proses." : "berhasil!";
}
