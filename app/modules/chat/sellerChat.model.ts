import { dateTime, int, itself, json, list, model, type RecordOf, record, text } from "@/core/record";
import { InvoiceHasStoreModel } from "./chatOrder.model";

/** One message between a buyer and a store. The chat of an order has its words in `description`, that of a store in `message`. */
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
  /** In the chat of an order somebody's name and picture, in that of a store "buyer" or "store". */
  sender: json(),
});
export type SellerChatModel = RecordOf<typeof SellerChatModel>;

/** The chat of one store's part of an order. Whoever has not accepted the rules yet has a 0 for his side. */
export const OrderChatModel = record("OrderChatModel", {
  isOrderChatActive: int(),
  isOrderChatBuyer: int(),
  isOrderChatSeller: int(),
  /** The newest last; none before the first word. */
  data: list(SellerChatModel, { or: [] }),
});

/** The store that one talks with. */
export const ChatStoreModel = record("ChatStoreModel", { id: int(), name: text(), profilePicturePath: text() });
export type ChatStoreModel = RecordOf<typeof ChatStoreModel>;

export const SellerChatDataModel = record("SellerChatDataModel", {
  lastPage: int({ or: 0 }),
  unreadCount: int({ or: 0 }),
  store: model(ChatStoreModel),
  /** The newest first. */
  data: list(SellerChatModel, { or: [] }),
});

const LatestMessage = record("LatestMessage", { id: int(), type: text(), message: text(), createdAt: dateTime() });

/** A store that one has talked with, in the list of them. */
export const SellerChatItemModel = record("SellerChatItemModel", {
  id: int(),
  unreadCount: int({ or: 0 }),
  store: model(ChatStoreModel),
  latestMessage: model(LatestMessage),
});
export type SellerChatItemModel = RecordOf<typeof SellerChatItemModel>;
