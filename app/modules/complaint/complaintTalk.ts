import { parseDateOrNow } from "@/core/clock";
import { memberId } from "@/core/member";
import { type ChatMessage, type ChatSource, chatMessage } from "../chat/chatMessage";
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
  let types: readonly ComplaintTypeModel[] | undefined;
  return {
    name: `complaint/${orderId}`,
    news: { about: "complaint", id: orderId },
    isForThree: true,
    quotesOnlyInTexts: true,
    async getMessages(_, signal) {
      const [me, { data }, order, charge, allTypes] = await Promise.all([
        memberId(),
        getComplaintChats(orderId, { isBuyer }, signal),
        getOrder({ id: orderId, isPurchase: isBuyer }, signal),
        getComplaintCharge(orderId, signal),
        types ?? getComplaintTypes(null, signal),
      ]);
      types = allTypes;
      const viewer = { me, isBuyer, hasWholeNames: isCertifiedOrder(order) };
      const latestChange = data.find(isChange)?.id ?? null;
      const items = data.flatMap((message) => messagesOf(message, viewer));
      return { items, isLast: true, about: { order, charge, types: allTypes, latestChange } };
    },
    send: ({ type, message, media, thumbnail, replyId }, signal) =>
      type === "text" || !media
        ? sendComplaintChat(orderId, message, replyId, signal)
        : sendComplaintChatMedia(orderId, { media, thumbnail }, signal),
  };
}

interface Viewer {
  readonly me: number | null;
  readonly isBuyer: boolean;
  /** Certified stores are called by all of their name. */
  readonly hasWholeNames: boolean;
}

/** A changed wish is announced by a line of its own above it. The newest comes first. */
function messagesOf(message: ComplaintChatModel, viewer: Viewer): readonly ChatMessage<ComplaintChatModel>[] {
  const shown = messageOf(message, viewer);
  if (shown.kind !== "text" || !isChange(message)) return [shown];
  const { id, sentAt } = shown;
  const text = "Pembeli mengajukan ganti solusi.";
  return [shown, chatMessage({ id: id && -id, kind: "marker", text, sentAt })];
}
const isChange = ({ description }: ComplaintChatModel) => !!description?.includes("telah diproses ulang dengan data");

function messageOf(message: ComplaintChatModel, viewer: Viewer): ChatMessage<ComplaintChatModel> {
  const { id, type, senderId, senderName, profilePicturePath, isCensored, mediaPath, thumbnail, replied } = message;
  const isStaff = senderName === "Super Admin Velunda";
  const name = senderName ?? "";
  const marker = markerText(message);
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
      role: isStaff ? "Admin" : viewer.isBuyer ? "Penjual" : "Pembeli",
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

/** What has happened, rather than what somebody says. */
function markerText(message: ComplaintChatModel): string | undefined {
  const { type, description } = message;
  if (type === "start") return "Memulai Percakapan";
  if (type === "end") return "Percakapan Berakhir";
  if (type === "image" || type === "video") return undefined;
  const asksForHelp = "meminta bantuan admin untuk menyelesaikan solusi terhadap komplain";
  if (description?.includes(asksForHelp)) {
    const side = ["Penjual", "Pembeli"].find((side) => description.includes(`${side} ${asksForHelp}`));
    return side ? `${side} telah meminta bantuan admin.` : complaintChatDisplayText(message);
  }
  const isAgreed = description?.includes("Penjual telah menyepakati pengajuan komplain");
  return isAgreed ? complaintChatDisplayText(message) : undefined;
}

/** The server writes a little HTML into its own messages. */
export const complaintChatDisplayText = ({ description }: Pick<ComplaintChatModel, "description">): string =>
  (description || "-")
    .replaceAll("<br>", "\n")
    .replaceAll(" &nbsp;", "")
    .replaceAll("&#8226;", "• ")
    .replace(/ {2,}/g, " ");
