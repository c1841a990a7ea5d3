import { int, itself, list, type RecordOf, record, text } from "@/core/record";

/** A question about a product, or an answer to one; everybody can read them. */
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
  /** 1 for what broke the rules; its text isn't shown. */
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
