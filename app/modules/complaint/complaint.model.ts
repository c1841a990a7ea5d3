import { anyText, int, itself, json, list, model, money, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "../payment/payment.model";
import { ProductModel } from "../product/product.model";
import { UserModel } from "../profile/profile.model";
import { TransactionModel } from "../transaction/transaction.model";

/** What a seller pays before his goods come back, and their way back to him. */
export const ComplaintChargeModel = record("ComplaintChargeModel", {
  id: int({ required: true }),
  invoiceHasStoreId: int(),
  complainNumber: text(),
  complainAction: int(),
  amountFeePcs: money(),
  qty: int(),
  adminTrf: money(),
  total: money(),
  isActivePayment: int(),
  paymentPaidAt: text(),
  paymentMethod: text(),
  paymentAccountNumber: text(),
  paymentCode: text(),
  paymentChannel: text(),
  paymentChannelImage: text(),
  paymentChannelName: text(),
  paymentReceiveAmount: money(),
  paymentXenditFee: money(),
  paymentCurrency: text(),
  paymentStatus: text(),
  paymentExpiredAt: text(),
  isActiveReceipt: int(),
  address: text(),
  addressAlias: text({ key: "addressAlias" }),
  regionCode: anyText(),
  receiver: text(),
  phone: anyText(),
  courierId: int(),
  courierCode: text(),
  courierName: text(),
  receiptNumber: anyText(),
  deliverAt: text(),
  /** Where the return stands: see `returnStepOf`. */
  status: int(),
  storeId: int(),
  buyerId: int(),
  createdAt: text(),
  updatedAt: text(),
  user: model(UserModel),
  expire: text(),
  type: text(),
});
export type ComplaintChargeModel = RecordOf<typeof ComplaintChargeModel>;

/** What the server prepares for paying a fine. */
export const FineCheckoutModel = record("FineCheckoutModel", {
  user: model(UserModel, { required: true }),
  /** What comes back. */
  product: model(ProductModel),
  payments: list(PaymentModel, { key: "payment_method", required: true }),
  latestPaymentMethod: text(),
});
export type FineCheckoutModel = RecordOf<typeof FineCheckoutModel>;

/** What somebody has said in the talk about a complaint, or what has happened to it. */
export const ComplaintChatModel = record("ComplaintChatModel", {
  id: int(),
  invoiceId: int(),
  status: int(),
  senderId: int(),
  receiverId: anyText(),
  storeId: int(),
  description: text(),
  image: json(),
  isCensored: int(),
  stView: anyText(),
  type: text(),
  mediaPath: text(),
  createdAt: text(),
  updatedAt: text(),
  senderName: text(),
  thumbnail: text({ key: "media_thumbnail" }),
  width: int(),
  height: int(),
  /** What it answers. */
  replied: model(itself),
  profilePicturePath: text(),
});
export type ComplaintChatModel = RecordOf<typeof ComplaintChatModel>;

/** A complaint, with its order as both sides see it. */
export const ComplaintModel = record("ComplaintModel", {
  stViewBuyer: json(),
  stViewSeller: int(),
  complaint: model(TransactionModel),
  /** Newest first. */
  data: list(ComplaintChatModel, { or: [] }),
});
export type ComplaintModel = RecordOf<typeof ComplaintModel>;

/** What can be wrong with an order, or what its buyer wants for that. */
export const ComplaintTypeModel = record("ComplaintTypeModel", {
  id: int({ required: true }),
  name: text(),
  type: text(),
});
export type ComplaintTypeModel = RecordOf<typeof ComplaintTypeModel>;
