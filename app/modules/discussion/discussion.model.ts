import { bool, int, itself, json, list, money, type RecordOf, record, text } from "@/core/record";

/** A public question about a product, or an answer to a question. */
export const DiscussionModel = record("DiscussionModel", {
  id: int(),
  replyId: int(),
  productId: int(),
  storeId: int(),
  description: text(),
  senderId: int(),
  receiverId: int(),
  status: int(),
  stView: int(),
  isBanned: int(),
  /** 1 if the message broke the rules: its text is then hidden. */
  isCensored: int(),
  createdAt: text(),
  updatedAt: text(),
  senderName: text(),
  senderImage: text(),
  imagePath: text(),
  type: text(),
  child: list(itself),
});
export type DiscussionModel = RecordOf<typeof DiscussionModel>;

/** A thread in the member's list of discussions, with its latest message and a summary of its product. */
export const CenterDiscussionModel = record("CenterDiscussionModel", {
  id: int(),
  replyId: int(),
  productId: int(),
  storeId: int(),
  description: text(),
  senderId: int(),
  receiverId: int(),
  countLike: json(),
  countDislike: json(),
  status: int(),
  stView: int(),
  isBanned: int(),
  isCensored: int(),
  notes: json(),
  createdAt: text(),
  updatedAt: text(),
  totalMessage: int(),
  code: text(),
  productName: text(),
  price: money(),
  storeName: text(),
  senderName: text(),
  senderImage: text(),
  receiverName: text(),
  replyCount: int(),
  isAuction: bool(),
  productLogId: int(),
  image: text(),
});
export type CenterDiscussionModel = RecordOf<typeof CenterDiscussionModel>;

/** A reason for reporting something. */
export const ReportCategoryModel = record("ReportCategoryModel", {
  id: int({ required: true }),
  name: text({ required: true }),
});
export type ReportCategoryModel = RecordOf<typeof ReportCategoryModel>;
