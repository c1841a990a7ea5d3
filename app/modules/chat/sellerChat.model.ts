import { dateTime, int, itself, json, list, model, type RecordOf, record, text } from "@/core/record";
import { InvoiceHasStoreModel } from "./chatOrder.model";

/**
 * A message between a buyer and a store. In the chat about an order, the text is in `description`; in the chat with a
 * store, it is in `message`.
 */
export const SellerChatModel = record("SellerChatModel", {
  id: int({ required: true }),
  senderId: int(),
  description: text(),
  message: text(),
  type: text(),
  mediaPath: text(),
  isCensored: int(),
  thumbnail: text({ key: "media_thumbnail" }),
  createdAt: text(),
  invoiceHasStore: model(InvoiceHasStoreModel),
  reply: model(itself),
  /** In the chat about an order, the sender's name and picture; in the chat with a store, "buyer" or "store". */
  sender: json(),
});
export type SellerChatModel = RecordOf<typeof SellerChatModel>;

/**
 * The chat about one store's part of an order. `isOrderChatBuyer` and `isOrderChatSeller` are 0 until that side has
 * accepted the rules.
 */
export const OrderChatModel = record("OrderChatModel", {
  isOrderChatActive: int(),
  isOrderChatBuyer: int(),
  isOrderChatSeller: int(),
  /** Newest last; empty before the first message. */
  data: list(SellerChatModel, { or: [] }),
});

/** The store that the member chats with. */
export const ChatStoreModel = record("ChatStoreModel", { id: int(), name: text(), profilePicturePath: text() });
export type ChatStoreModel = RecordOf<typeof ChatStoreModel>;

export const SellerChatDataModel = record("SellerChatDataModel", {
  lastPage: int({ or: 0 }),
  unreadCount: int({ or: 0 }),
  store: model(ChatStoreModel),
  /** Newest first. */
  data: list(SellerChatModel, { or: [] }),
});

const LatestMessage = record("LatestMessage", { id: int(), type: text(), message: text(), createdAt: dateTime() });

/** A store in the list of chats. */
export const SellerChatItemModel = record("SellerChatItemModel", {
  id: int(),
  unreadCount: int({ or: 0 }),
  store: model(ChatStoreModel),
  latestMessage: model(LatestMessage),
});
export type SellerChatItemModel = RecordOf<typeof SellerChatItemModel>;
