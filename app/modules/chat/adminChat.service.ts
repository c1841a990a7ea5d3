/*
 * Loads and sends the messages between a seller and the staff, and converts the server's records
 * into the form that the chat rooms show. Loading a page and sending both first wait for the
 * room's id, which one shared promise provides, because their paths contain it. Loading the first
 * page also tells the server that the chat was read, if the newest message has changed since the
 * last time.
 */
import { apiGet, apiPost, nullIfGone } from "@/core/api";
import { parseDateOrNow } from "@/core/clock";
import { logError } from "@/core/log";
import { BaseListModel, pageReader } from "@/core/paging";
import { lookUp } from "@/core/record";
import { AdminChatModel, IndexAdminChatModel } from "./adminChat.model";
import { type ChatMessage, type ChatSource, chatMessage, chatPageSize, messageFiles } from "./chatMessage";

export async function getIndexAdminChats(signal?: AbortSignal): Promise<IndexAdminChatModel> {
  return (await apiGet("/product/consign/chat", { signal })).data(IndexAdminChatModel);
}

/** The chat between a seller and the staff. Its requests need the id of its room, which is loaded first. */
export function adminChat(): ChatSource<AdminChatModel, null> {
  let index: Promise<IndexAdminChatModel> | undefined;
  const room = () => {
    // Calls at the same time share one request. It gets no abort signal, since cancelling one page
    // would also fail the others that wait for it. A failure clears the promise, so that the next
    // call asks again.
    index ??= getIndexAdminChats().catch((error) => {
      index = undefined;
      throw error;
    });
    return index;
  };
  let lastSeen: number | undefined;
  return {
    name: "staff",
    news: { about: "staffChat" },
    async getMessages(page, signal) {
      const { id, unreadMessageCount: unread } = await room();
      const query = { paginate: chatPageSize, page };
      const request = apiGet(`/product/consign/chat/${id}`, { query, signal });
      const { items, isLast } = adminChatPageOf(await nullIfGone(request), page);
      const newest = items[0]?.id;
      // After 90 was the newest id, a reload that still ends at 90 sends nothing, while 91 does.
      // The page doesn't wait for this request. If it fails, `lastSeen` is cleared, so that the
      // next load of page 1 repeats it.
      if (page === 1 && newest !== lastSeen) {
        lastSeen = newest;
        readAdminChat(id).catch((error) => {
          lastSeen = undefined;
          logError("readAdminChat", error);
        });
      }
      return { items: items.map(adminMessage), isLast, about: null, unread };
    },
    async send({ type, message, replyId, ...files }, signal) {
      const { id } = await room();
      // A picture without text goes out with "-" as its message, and a message that quotes nothing
      // with an empty `reply_id`.
      const fields = { message: message || "-", type, room_id: String(id), reply_id: String(replyId ?? "") };
      const fieldName = type === "video" ? "video_path" : "image_path";
      const path = `/product/consign/chat/${id}`;
      (await apiPost(path, { fields, files: messageFiles(fieldName, files), signal })).confirm();
    },
  };
}
const adminChatPageOf = pageReader(BaseListModel(AdminChatModel));

const readAdminChat = (roomId: number) => apiPost(`/inbox/read/consign-chat/${roomId}`);

function adminMessage(message: AdminChatModel): ChatMessage<AdminChatModel> {
  const { id, sender, payload, type, createdAt, isCensored, replies, readAt } = message;
  // Any sender but "admin", even a missing one, counts as the seller.
  const isOwn = sender !== "admin";
  const kind = kindOf(message);
  return chatMessage({
    id,
    kind,
    text: kind === "card" ? (payload?.name ?? "") : (lookUp(markers, type) ?? message.message ?? ""),
    isCensored: isCensored === 1 && kind === "text",
    isOwn,
    sender: {
      key: sender ?? "",
      name: "Velunda",
      picture: null,
      role: "Admin",
      replyName: sender ?? "",
      copyName: sender ?? "",
    },
    sentAt: parseDateOrNow(createdAt),
    media: kind === "video" ? (payload?.videoPath ?? null) : (payload?.imagePath ?? null),
    thumbnail: kind === "card" ? (payload?.imagePath ?? null) : (payload?.thumbPath ?? payload?.thumbnail ?? null),
    quote: replies && adminMessage(replies),
    repliedTo: replies?.sender === "store" ? "You" : "Admin",
    isRead: isOwn ? readAt !== null : null,
    record: message,
  });
}

/** A video without a payload is left out. A card without a payload is shown as text. */
function kindOf({ type, payload }: AdminChatModel): ChatMessage["kind"] {
  if (type === "start" || type === "end") return "marker";
  if (type === "image") return "image";
  if (type === "video") return payload ? "video" : "marker";
  return payload && type && cardTypes.has(type) ? "card" : "text";
}
/**
 * The empty text for "video" keeps `??` from falling back to the record's own message.
 */
const markers: Readonly<Record<string, string | undefined>> = {
  start: "Memulai Percakapan",
  end: "Percakapan Berakhir",
  video: "",
};
const cardTypes = new Set([
  "return",
  "request",
  "downprice",
  "appeal",
  "approve",
  "decline",
  "product",
  "estimate",
  "invoice",
]);
