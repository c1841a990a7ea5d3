import { anyText, int, itself, json, list, model, type RecordOf, record, text } from "@/core/record";
import { PaymentModel } from "@/modules/payment/payment.model";
import { ProductModel } from "@/modules/product/product.model";
import { UserModel } from "@/modules/profile/profile.model";
import { TransactionModel } from "@/modules/transaction/transaction.model";

/** The data for paying a fine, such as the payment methods. */
export const FineCheckoutModel = record("FineCheckoutModel", {
  user: model(UserModel, { required: true }),
  /** The product's type says whether a game's account or item comes back, which needs no address. */
  product: model(ProductModel),
  payments: list(PaymentModel, { key: "payment_method", required: true }),
  latestPaymentMethod: text(),
});
export type FineCheckoutModel = RecordOf<typeof FineCheckoutModel>;

/** A message in the chat about a complaint, or an event in the course of the complaint. */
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
  /** The quoted message. */
  replied: model(itself),
  profilePicturePath: text(),
});
export type ComplaintChatModel = RecordOf<typeof ComplaintChatModel>;

/** A complaint: its order, and the chat about it. */
export const ComplaintModel = record("ComplaintModel", {
  stViewBuyer: json(),
  stViewSeller: int(),
  complaint: model(TransactionModel),
  /** Newest first. */
  data: list(ComplaintChatModel, { or: [] }),
});
export type ComplaintModel = RecordOf<typeof ComplaintModel>;

/** A problem with an order, or a solution that the buyer can ask for. */
export const ComplaintTypeModel = record("ComplaintTypeModel", {
  id: int({ required: true }),
  name: text(),
  type: text(),
});
export type ComplaintTypeModel = RecordOf<typeof ComplaintTypeModel>;
