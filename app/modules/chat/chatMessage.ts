import { nowDateTime } from "@/core/clock";
import { type Failed, type There, type Waiting, waiting } from "@/core/loaded";
import type { Subject } from "@/core/news";
import type { ListPage } from "@/core/paging";
import type { PickedFile } from "@/platform/files";
import type { InvoiceHasStoreModel } from "./chatOrder.model";

/**
 * A message as every chat room shows it. Each chat converts its own records from the server into this form. `R` is the
 * type of these records, which also contain what only that chat needs.
 */
export interface ChatMessage<R = unknown> {
  /** The server's id; null in an `UnsentMessage`. A marker that the app itself adds has a negative id. */
  readonly id: number | null;
  /** A "card" is drawn by its own chat. A "marker" is a line between the messages. */
  readonly kind: "text" | "image" | "video" | "card" | "marker";
  /** The text to show: for a censored message, a notice instead of its words. */
  readonly text: string;
  readonly isCensored: boolean;
  readonly isOwn: boolean;
  readonly sender: ChatSender;
  readonly sentAt: Date;
  /** Path or URL of the picture or video. `thumbnail` is the preview image of a video or a card. */
  readonly media: string | null;
  readonly thumbnail: string | null;
  readonly quote: ChatMessage<R> | null;
  /** The name in the line above the quote, such as "You" or "Seller". */
  readonly repliedTo: string;
  /** The order that the message is about. */
  readonly order: InvoiceHasStoreModel | null;
  /** Whether the other side has read the member's message; null if that is unknown, and for messages from others. */
  readonly isRead: boolean | null;
  /** The server's record; null if the message was not read from one, as in an `UnsentMessage`. */
  readonly record: R | null;
}

export interface ChatSender {
  /** Identifies the sender within the room. */
  readonly key: string | number;
  readonly name: string;
  readonly picture: string | null;
  /** Shown on a chip after the name, such as "Penjual". */
  readonly role: string;
  /** The sender's name in the composer while the member replies to them. */
  readonly replyName: string;
  /** The sender's name in front of the text when a message is copied. */
  readonly copyName: string;
}

const nobody: ChatSender = { key: "", name: "", picture: null, role: "", replyName: "You", copyName: "" };

/** Creates a message from the given properties; all others get defaults. */
export function chatMessage<R>(about: Partial<ChatMessage<R>>): ChatMessage<R> {
  const message: ChatMessage<R> = {
    id: null,
    kind: "text",
    text: "",
    isCensored: false,
    isOwn: false,
    sender: nobody,
    sentAt: nowDateTime(),
    media: null,
    thumbnail: null,
    quote: null,
    repliedTo: "You",
    order: null,
    isRead: null,
    record: null,
    ...about,
  };
  return message.isCensored ? { ...message, text: "Pesan ini melanggar Syarat & ketentuan yang berlaku." } : message;
}

/** A message as it is sent to the server. */
export interface SendChatModel {
  readonly type: "text" | "image" | "video";
  readonly message: string;
  readonly media: PickedFile | null;
  readonly thumbnail: PickedFile | null;
  readonly replyId: number | null;
  readonly order: InvoiceHasStoreModel | null;
}

/** Returns the files of a request that sends a message: its picture or video, and the preview image of a video. */
export const messageFiles = (fieldName: string, { media, thumbnail }: Pick<SendChatModel, "media" | "thumbnail">) => [
  ...(media ? [{ fieldName, files: [media] }] : []),
  ...(thumbnail ? [{ fieldName: "thumbnail", files: [thumbnail] }] : []),
];

/** A message that was written on this phone, until the room has loaded the server's copy of it. */
export interface UnsentMessage<R = unknown> {
  readonly key: string;
  readonly message: ChatMessage<R>;
  readonly media: PickedFile | null;
  readonly thumbnail: PickedFile | null;
  /**
   * The id of the newest loaded message when this message was first sent: the server's copy has a higher id. Null if this
   * message was never sent.
   */
  readonly sentAfter: number | null;
  /** Whether this phone has sent the same content more than once, so that nobody can tell the server's copies apart. */
  readonly hasTwin: boolean;
  /** "there" once the server has confirmed the message. */
  readonly state: Waiting | Failed | There<null>;
  /** From 0 to 1 while the video is being compressed. */
  readonly progress: number | null;
}

let count = 0;
export const unsentMessage = <R>(
  message: Partial<ChatMessage<R>>,
  about: Partial<UnsentMessage<R>>,
): UnsentMessage<R> => ({
  key: `${Date.now()}-${++count}`,
  media: null,
  thumbnail: null,
  sentAfter: null,
  hasTwin: false,
  state: waiting,
  progress: null,
  ...about,
  message: chatMessage(message),
});

/** A page of results: messages of a room, newest first, and what else the server sends with them. */
export interface ChatPage<R, A> extends ListPage<ChatMessage<R>> {
  readonly about: A;
  /** How many messages from others the member has not seen. */
  readonly unread?: number;
}

/** What a room needs from its chat: the requests and rules that differ between chats. */
export interface ChatSource<R, A> {
  /** Unique among all rooms, such as "order/7". Drafts and unsent messages are stored under this name. */
  readonly name: string;
  /** Push messages about this subject reload the room. */
  readonly news: { readonly about: Subject; readonly id?: number };
  /** True for a chat of buyer, seller and staff. Then the newest message can show its sender's name, too. */
  readonly isForThree?: boolean;
  /** The server accepts no quote with a picture or video: the quote goes out with the next text instead. */
  readonly quotesOnlyInTexts?: boolean;
  getMessages(page: number, signal: AbortSignal): Promise<ChatPage<R, A>>;
  /** Resolves once the server has confirmed the message. */
  send(message: SendChatModel, signal: AbortSignal): Promise<unknown>;
  /** Deletes a message. Missing if the chat doesn't allow that. */
  remove?(id: number): Promise<unknown>;
}

/** The number of messages in a page of results, for chats that load their messages in pages. */
export const chatPageSize = 50;
