import { int, itself, json, list, model, money, type RecordOf, record, text } from "@/core/record";

/** What stands on a card of the staff; each kind has some of it. */
const CardPayload = record("CardPayload", {
  id: int(),
  name: text({ or: "-" }),
  imagePath: text(),
  price: money(),
  /** Some requests name it so. */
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

/** One message between a seller and the staff. */
export const AdminChatModel = record("AdminChatModel", {
  /** "admin", or "store" for the seller himself. */
  sender: text(),
  message: text(),
  type: text(),
  id: int({ required: true }),
  /** Anything but 0: it has been answered. */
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

/** The one room that a seller has with the staff. */
export const IndexAdminChatModel = record("IndexAdminChatModel", {
  id: int({ required: true }),
  unreadMessageCount: int({ or: 0 }),
  /** The newest first. */
  lastMessage: list(LastMessage, { or: [] }),
});
export type IndexAdminChatModel = RecordOf<typeof IndexAdminChatModel>;
