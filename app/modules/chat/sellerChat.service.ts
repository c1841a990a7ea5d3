import { apiDelete, apiGet, apiPost, nullIfGone } from "@/core/api";
import { parseDateOrNow } from "@/core/clock";
import { logError } from "@/core/log";
import { BaseListModel, type ListPage, pageReader } from "@/core/paging";
import { isJsonObject, model } from "@/core/record";
import { type ChatMessage, type ChatSource, chatMessage, chatPageSize, messageFiles } from "./chatMessage";
import { ownId } from "./ownId";
import {
  type ChatStoreModel,
  OrderChatModel,
  SellerChatDataModel,
  SellerChatItemModel,
  type SellerChatModel,
} from "./sellerChat.model";

export interface OrderChat {
  readonly isEnded: boolean;
  /** Whether the viewer's side has accepted the rules. */
  readonly hasAgreed: boolean;
}

/** The chat between a buyer and a seller about one order. */
export function orderChat(id: number, isBuyer: boolean): ChatSource<SellerChatModel, OrderChat> {
  return {
    name: `order/${id}`,
    news: { about: "orderChat", id },
    async getMessages(_, signal) {
      const [response, me] = await Promise.all([
        apiGet(`/order-chat/${id}`, { query: { read_chat: 0 }, signal }),
        ownId(),
      ]);
      const chat = response.data(OrderChatModel);
      const hasAgreed = (isBuyer ? chat.isOrderChatBuyer : chat.isOrderChatSeller) !== 0;
      const items = chat.data.map((message) => orderMessage(message, { me, isBuyer })).reverse();
      return { items, isLast: true, about: { isEnded: chat.isOrderChatActive === 0, hasAgreed } };
    },
    async send({ type, message, replyId, ...files }, signal) {
      const fields = {
        type,
        ...(type === "text" && { description: message }),
        ...(replyId !== null && { reply_id: String(replyId) }),
      };
      (await apiPost(`/order-chat/${id}`, { fields, files: messageFiles("media_path", files), signal })).confirm();
    },
  };
}

/** Accepts the rules of the chat about an order, for the side that is signed in. */
export async function acceptOpenChat(orderId: number): Promise<true> {
  (await apiPost(`/order-chat/open/${orderId}`)).confirmUnlessRefused();
  return true;
}

/** The chat between a member and a certified store, not tied to one order. */
export function storeChat(storeId: number): ChatSource<SellerChatModel, ChatStoreModel | null> {
  return {
    name: `store/${storeId}`,
    news: { about: "storeChat", id: storeId },
    async getMessages(page, signal) {
      const query = { page, paginate: chatPageSize };
      const [response, me] = await Promise.all([
        nullIfGone(apiGet(`/chat-store/${storeId}`, { query, signal })),
        ownId(),
      ]);
      // before the first message, the chat may not exist
      const { data, lastPage, unreadCount, store } =
        response?.data(model(SellerChatDataModel)) ?? SellerChatDataModel();
      if (unreadCount > 0) readCertifiedChat(storeId).catch((error) => logError("readCertifiedChat", error));
      const items = data.map((message) => storeMessage(message, { me, store }));
      return { items, isLast: lastPage > 0 && page >= lastPage, about: store, unread: unreadCount };
    },
    async send({ type, message, replyId, order, ...files }, signal) {
      const fields = {
        type: order ? "invoice" : type,
        store_id: String(storeId),
        ...(type === "text" && { message }),
        ...(replyId !== null && { reply_id: String(replyId) }),
        ...(order && { invoice_id: String(order.id) }),
      };
      const fieldName = files.thumbnail ? "media_path" : "multifile";
      (await apiPost("/chat-store", { fields, files: messageFiles(fieldName, files), signal })).confirm();
    },
    remove: async (id) => (await apiDelete(`/chat-store/delete/${id}`, { asSnackBar: true })).confirm(),
  };
}

const readCertifiedChat = (storeId: number) => apiPost(`/chat-store/read/${storeId}`);

/** Loads the certified stores that the member has chatted with, latest chat first. */
export async function getCertifiedSellerChatList(
  page: number,
  { search }: { search: string },
  signal: AbortSignal,
): Promise<ListPage<SellerChatItemModel>> {
  const query = { page, paginate: 20, search: search || null };
  return chatListOf(await apiGet("/chat-store", { query, signal }), page);
}
const chatListOf = pageReader(BaseListModel(SellerChatItemModel));

function orderMessage(
  message: SellerChatModel,
  viewer: { me: number; isBuyer: boolean },
): ChatMessage<SellerChatModel> {
  const isOwn = message.senderId === viewer.me;
  const { name, profile_picture_path: picture } = isJsonObject(message.sender) ? message.sender : {};
  const fullName = typeof name === "string" ? name : "";
  return chatMessage({
    ...commonFacts(message),
    text: textOf(message, message.description),
    isOwn,
    sender: {
      key: message.senderId ?? "",
      name: fullName.split(" ")[0] ?? "",
      picture: typeof picture === "string" ? picture : null,
      role: viewer.isBuyer ? "Penjual" : "Pembeli",
      replyName: "Seller",
      copyName: fullName,
    },
    // the marketplace prescribes these words, regardless of who wrote the quoted message
    repliedTo: isOwn ? "You" : "Seller",
    quote: message.reply && orderMessage(message.reply, viewer),
  });
}

function storeMessage(
  message: SellerChatModel,
  viewer: { me: number; store: ChatStoreModel | null },
): ChatMessage<SellerChatModel> {
  const isBuyer = message.sender === "buyer";
  return chatMessage({
    ...commonFacts(message),
    text: textOf(message, message.message),
    isOwn: isBuyer || message.senderId === viewer.me,
    sender: {
      key: String(message.sender),
      name: viewer.store?.name ?? "",
      picture: viewer.store?.profilePicturePath ?? null,
      role: "Penjual",
      replyName: "Seller",
      copyName: String(message.sender),
    },
    // prescribed by the marketplace, as in the chats about orders
    repliedTo: isBuyer ? "Seller" : "You",
    quote: message.reply && storeMessage(message.reply, viewer),
  });
}

/** The markers for the start and the end of a chat have no text here, whatever the server sends. */
const textOf = ({ type }: SellerChatModel, words: string | null) =>
  type === "start" || type === "end" ? "" : (words ?? "");

/** A picture or video that is sent with an order has the type "invoice". Its media path and thumbnail tell the kind. */
function commonFacts(message: SellerChatModel) {
  const { id, type, mediaPath, thumbnail, isCensored, createdAt, invoiceHasStore } = message;
  const kinds = { image: "image", video: "video", start: "marker", end: "marker" } as const;
  const isKnown = type === "image" || type === "video" || type === "start" || type === "end";
  return {
    id,
    kind: isKnown ? kinds[type] : mediaPath ? (thumbnail ? "video" : "image") : "text",
    isCensored: isCensored === 1,
    sentAt: parseDateOrNow(createdAt),
    media: mediaPath,
    thumbnail,
    order: invoiceHasStore,
    record: message,
  } as const;
}
