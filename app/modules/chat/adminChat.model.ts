import { int, itself, json, list, model, money, type RecordOf, record, text } from "@/core/record";

/** The contents of a card, picture or video in the chat with the staff. Each kind has only some of these fields. */
const CardPayload = record("CardPayload", {
  id: int(),
  name: text({ or: "-" }),
  imagePath: text(),
  price: money(),
  /** The price in "request" and "downprice" cards that have no `price`. */
  firstPrice: money({ key: "price_1" }),
  qty: int({ or: 1 }),
  endAt: text(),
  appealPrice: money(),
  note: text(),
  invoiceId: text({ or: "-" }),
  fee: money(),
  estimate: money(),
  videoPath: text(),
  thumbPath: text(),
  thumbnail: text(),
});
export type CardPayload = RecordOf<typeof CardPayload>;

/** A message between a seller and the staff. */
export const AdminChatModel = record("AdminChatModel", {
  /** "admin" for the staff, or "store" for the seller. */
  sender: text(),
  message: text(),
  type: text(),
  id: int({ required: true }),
  /** Any value except 0 means that the card has been answered. */
  isDisabled: json({ or: 0 }),
  productId: int(),
  payload: model(CardPayload),
  createdAt: text(),
  isCensored: int(),
  replies: model(itself),
  readAt: text(),
});
export type AdminChatModel = RecordOf<typeof AdminChatModel>;

const LastMessage = record("LastMessage", { message: text() });

/** The one room in which a seller chats with the staff. */
export const IndexAdminChatModel = record("IndexAdminChatModel", {
  id: int({ required: true }),
  unreadMessageCount: int({ or: 0 }),
  /** Newest first. */
  lastMessage: list(LastMessage, { or: [] }),
});
export type IndexAdminChatModel = RecordOf<typeof IndexAdminChatModel>;
