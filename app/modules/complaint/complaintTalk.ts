import { parseDateOrNow } from "@/core/clock";
import { logError } from "@/core/log";
import { type ChatMessage, type ChatSource, chatMessage } from "../chat/chatMessage";
import { ownId } from "../chat/ownId";
import { isCertifiedOrder } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder } from "../transaction/transaction.service";
import type { ComplaintChargeModel, ComplaintChatModel, ComplaintTypeModel } from "./complaint.model";
import {
  getComplaintCharge,
  getComplaintChats,
  getComplaintTypes,
  sendComplaintChat,
  sendComplaintChatMedia,
} from "./complaint.service";

/** What the page of a complaint knows besides the talk about it. */
export interface ComplaintFacts {
  readonly order: TransactionModel;
  readonly charge: ComplaintChargeModel | null;
  /** What can be wrong, and what can be wanted. */
  readonly types: readonly ComplaintTypeModel[];
  /** The message that tells the last change of what the buyer wants. */
  readonly latestChange: number | null;
}

/** Buyer, seller and staff, about one complaint. */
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
      const tellUnlessLeft = (error: unknown) => signal.aborted || logError("types", error);
      const [me, { data }, order, charge] = await Promise.all([
        ownId(),
        getComplaintChats(orderId, { isBuyer }, signal),
        getOrder({ id: orderId, isPurchase: isBuyer }, signal),
        getComplaintCharge(orderId, signal),
        // they give the page one label: it opens without them, and asks again when it is renewed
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
  /** By the order's own account, for anybody can write so. */
  readonly isWishChanged: boolean;
  /** Certified stores are called by all of their name. */
  readonly hasWholeNames: boolean;
}

/** A changed wish is announced by a line of its own above it. The newest comes first. */
function messagesOf(message: ComplaintChatModel, viewer: Viewer): readonly ChatMessage<ComplaintChatModel>[] {
  const shown = messageOf(message, viewer);
  if (shown.kind !== "text" || !isChange(message, viewer)) return [shown];
  const { id, sentAt } = shown;
  const text = "Pembeli mengajukan ganti solusi.";
  return [shown, chatMessage({ id: id && -id, kind: "marker", text, sentAt })];
}
/** A buyer has changed his wish, which the marketplace tells in his name. Of a seller the same words are only words. */
const isChange = ({ description, senderId }: ComplaintChatModel, { seller, isWishChanged }: Viewer) =>
  isWishChanged &&
  !!description?.includes("telah diproses ulang dengan data") &&
  (senderId === null || senderId !== seller);

function messageOf(message: ComplaintChatModel, viewer: Viewer): ChatMessage<ComplaintChatModel> {
  const { id, type, senderId, senderName, profilePicturePath, isCensored, mediaPath, thumbnail, replied } = message;
  const isFromParty = isParty(message, viewer);
  const isStaff = senderName === staffName && !isFromParty;
  const side = viewer.isBuyer ? "Penjual" : "Pembeli";
  // members choose their own names, but not this one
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

/** Whoever writes is one of the two who disagree. All others speak for the marketplace. */
const isParty = ({ senderId }: ComplaintChatModel, { me, buyer, seller }: Viewer) =>
  senderId !== null && [me, buyer, seller].includes(senderId);
const staffName = "Super Admin Velunda";

/** What has happened, rather than what somebody says: buyer and seller tell it by that very sentence alone. */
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

/** The server writes a little HTML into its own messages. */
export const complaintChatDisplayText = ({ description }: Pick<ComplaintChatModel, "description">): string =>
  (description || "-")
    .replaceAll("<br>", "\n")
    .replaceAll(" &nbsp;", "")
    .replaceAll("&#8226;", "• ")
    .replace(/ {2,}/g, " ");
