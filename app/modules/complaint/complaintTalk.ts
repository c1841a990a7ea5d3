import { parseDateOrNow } from "@/core/clock";
import { logError } from "@/core/log";
import { type ChatMessage, type ChatSource, chatMessage } from "@/modules/chat/chatMessage";
import { ownId } from "@/modules/chat/ownId";
import { type ComplaintChargeModel, getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { isCertifiedOrder } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import type { ComplaintChatModel, ComplaintTypeModel } from "./complaint.model";
import { getComplaintChats, getComplaintTypes, sendComplaintChat, sendComplaintChatMedia } from "./complaint.service";

/** What the page of a complaint knows besides the messages. */
export interface ComplaintFacts {
  readonly order: TransactionModel;
  readonly charge: ComplaintChargeModel | null;
  /** The possible problems and solutions. */
  readonly types: readonly ComplaintTypeModel[];
  /** The id of the message that announces the last change of the requested solution. */
  readonly latestChange: number | null;
}

/** The chat of buyer, seller and staff about one complaint. */
export function complaintTalk(orderId: number, isBuyer: boolean): ChatSource<ComplaintChatModel, ComplaintFacts> {
  let types: readonly ComplaintTypeModel[] = [];
  const keepTypes = (all: readonly ComplaintTypeModel[]) => {
    types = all;
  };
  return {
    name: `complaint/${orderId}`,
    news: { about: "complaint", id: orderId },
    isForThree: true,
    quotesOnlyInTexts: true,
    async getMessages(_, signal) {
      const tellUnlessLeft = (error: unknown) => {
        if (!signal.aborted) logError("types", error);
      };
      const [me, { data }, order, charge] = await Promise.all([
        ownId(),
        getComplaintChats(orderId, { isBuyer }, signal),
        getOrder({ id: orderId, isPurchase: isBuyer }, signal),
        getComplaintCharge(orderId, signal),
        // the page needs the types only for one label: if they fail to load, the page opens without them, and requests
        // them again when it reloads
        types.length ? null : getComplaintTypes(null, signal).then(keepTypes, tellUnlessLeft),
      ]);
      const viewer = {
        me,
        isBuyer,
        buyer: order.buyer?.id ?? order.buyerId,
        seller: order.store?.userId ?? null,
        isWishChanged: order.complainActionChange !== null,
        hasWholeNames: isCertifiedOrder(order),
      };
      const latestChange = data.find((message) => isChange(message, viewer))?.id ?? null;
      const items = data.flatMap((message) => messagesOf(message, viewer));
      return { items, isLast: true, about: { order, charge, types, latestChange } };
    },
    send: ({ type, message, media, thumbnail, replyId }, signal) =>
      type === "text" || !media
        ? sendComplaintChat(orderId, message, replyId, signal)
        : sendComplaintChatMedia(orderId, { media, thumbnail }, signal),
  };
}

interface Viewer {
  readonly me: number;
  readonly isBuyer: boolean;
  readonly buyer: number | null;
  readonly seller: number | null;
  /**
   * Whether the buyer has changed the requested solution. Read from the order, because buyer and seller could also
   * write the words that announce a change.
   */
  readonly isWishChanged: boolean;
  /** In orders from certified stores, buyer and store are shown with their full names. */
  readonly hasWholeNames: boolean;
}

/**
 * Converts a message of the server. A message that announces a changed solution also gets a line above it. Newest
 * first.
 */
function messagesOf(message: ComplaintChatModel, viewer: Viewer): readonly ChatMessage<ComplaintChatModel>[] {
  const shown = messageOf(message, viewer);
  if (shown.kind !== "text" || !isChange(message, viewer)) return [shown];
  const { id, sentAt } = shown;
  const text = "Pembeli mengajukan ganti solusi.";
  return [shown, chatMessage({ id: id && -id, kind: "marker", text, sentAt })];
}
/**
 * Whether the message announces a changed solution. The marketplace writes these words in the buyer's name. If the
 * seller writes them, they are an ordinary message.
 */
const isChange = ({ description, senderId }: ComplaintChatModel, { seller, isWishChanged }: Viewer) =>
  isWishChanged &&
  !!description?.includes("telah diproses ulang dengan data") &&
  (senderId === null || senderId !== seller);

function messageOf(message: ComplaintChatModel, viewer: Viewer): ChatMessage<ComplaintChatModel> {
  const { id, type, senderId, senderName, profilePicturePath, isCensored, mediaPath, thumbnail, replied } = message;
  const isFromParty = isParty(message, viewer);
  const isStaff = senderName === staffName && !isFromParty;
  const side = viewer.isBuyer ? "Penjual" : "Pembeli";
  // members choose their own names: a name that imitates the staff's is replaced
  const isPosing = isFromParty && !!senderName?.toLowerCase().includes(staffName.toLowerCase());
  const name = isPosing ? side : (senderName ?? "");
  const marker = markerText(message, isFromParty);
  const isMedia = type === "image" || type === "video";
  return chatMessage({
    id,
    kind: marker ? "marker" : isMedia ? type : "text",
    text: marker ?? complaintChatDisplayText(message),
    isCensored: isCensored === 1 && !marker && !isMedia,
    isOwn: senderId !== null && senderId === viewer.me,
    sender: {
      key: senderId ?? name,
      name: isStaff || viewer.hasWholeNames ? name : (name.split(" ")[0] ?? ""),
      picture: isStaff ? null : profilePicturePath,
      role: isStaff ? "Admin" : side,
      replyName: isMedia ? "Complaint" : name,
      copyName: name,
    },
    sentAt: parseDateOrNow(message.createdAt),
    media: mediaPath,
    thumbnail,
    quote: replied && messageOf(replied, viewer),
    repliedTo: replied?.senderId === viewer.me ? "You" : "Seller",
    record: message,
  });
}

/** Whether the message is from the buyer or the seller. All other senders speak for the marketplace. */
const isParty = ({ senderId }: ComplaintChatModel, { me, buyer, seller }: Viewer) =>
  senderId !== null && [me, buyer, seller].includes(senderId);
const staffName = "Super Admin Velunda";

/**
 * Returns the line for an event, or undefined for an ordinary message. A text from buyer or seller counts as an event
 * only if it is exactly the sentence that announces the event.
 */
function markerText(message: ComplaintChatModel, isFromParty: boolean): string | undefined {
  const { type, description } = message;
  if (type === "start") return "Memulai Percakapan";
  if (type === "end") return "Percakapan Berakhir";
  if (type === "image" || type === "video") return undefined;
  const words = description?.trim().replace(/\.$/, "") ?? "";
  const tells = (notice: string) => (isFromParty ? words === notice : words.includes(notice));
  const asksForHelp = "meminta bantuan admin untuk menyelesaikan solusi terhadap komplain";
  const side = ["Penjual", "Pembeli"].find((side) => tells(`${side} ${asksForHelp}`));
  if (side) return `${side} telah meminta bantuan admin.`;
  const isNotice = tells(asksForHelp) || tells("Penjual telah menyepakati pengajuan komplain");
  return isNotice ? complaintChatDisplayText(message) : undefined;
}

/** Converts the HTML in the server's own messages to text. */
export const complaintChatDisplayText = ({ description }: Pick<ComplaintChatModel, "description">): string =>
  (description || "-")
    .replaceAll("<br>", "\n")
    .replaceAll(" &nbsp;", "")
    .replaceAll("&#8226;", "• ")
    .replace(/ {2,}/g, " ");
