import { ApiError } from "@/core/api";
import { nowDateTime } from "@/core/clock";
import { type Failed, type There, type Waiting, waiting } from "@/core/loaded";
import type { Subject } from "@/core/news";
import type { ListPage } from "@/core/paging";
import type { PickedFile } from "@/platform/files";
import type { InvoiceHasStoreModel } from "./chatOrder.model";

/**
 * What every chat room shows, whoever talks there. Each chat reads its own records from the server and says what they
 * mean here; `R` is such a record, for whatever the room itself does not know.
 */
export interface ChatMessage<R = unknown> {
  /** The server's; none while the message is on its way. */
  readonly id: number | null;
  /** "card" is drawn by its own chat, "marker" is a line between the messages. */
  readonly kind: "text" | "image" | "video" | "card" | "marker";
  /** What may be read: never the words of a censored message. */
  readonly text: string;
  readonly isCensored: boolean;
  readonly isOwn: boolean;
  readonly sender: ChatSender;
  readonly sentAt: Date;
  /** Path or address of the picture or video, and of the video's still picture. */
  readonly media: string | null;
  readonly thumbnail: string | null;
  readonly quote: ChatMessage<R> | null;
  /** Whose words this one answers, as the line above the quote says it. */
  readonly repliedTo: string;
  /** The order that it is about. */
  readonly order: InvoiceHasStoreModel | null;
  /** Null where nobody is told. */
  readonly isRead: boolean | null;
  /** None while the message is on its way. */
  readonly record: R | null;
}

export interface ChatSender {
  /** Unlike that of anybody else in the room. */
  readonly key: string | number;
  readonly name: string;
  readonly picture: string | null;
  /** "Penjual", on a chip behind the name. */
  readonly role: string;
  /** His name in the composer while somebody replies to him. */
  readonly replyName: string;
  /** Stands before his words in a copy of them. */
  readonly copyName: string;
}

const nobody: ChatSender = { key: "", name: "", picture: null, role: "", replyName: "You", copyName: "" };

/** A message with what it has; all else is missing. */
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

/** What the server is asked to send. */
export interface SendChatModel {
  readonly type: "text" | "image" | "video";
  readonly message: string;
  readonly media: PickedFile | null;
  readonly thumbnail: PickedFile | null;
  readonly replyId: number | null;
  readonly order: InvoiceHasStoreModel | null;
}

/** A message that the server does not have yet. */
export interface UnsentMessage<R = unknown> {
  readonly key: string;
  readonly message: ChatMessage<R>;
  readonly media: PickedFile | null;
  readonly thumbnail: PickedFile | null;
  /** The newest message's id when this one was first sent; the server's copy has a higher one. Null before that. */
  readonly sentAfter: number | null;
  /** The id of the server's copy, if the room has that before the answer comes. Only one of the two is shown. */
  readonly copyId: number | null;
  /**
   * "there" once the server has confirmed it. Its value numbers the last request for messages before that: the answer
   * to any later one contains the copy.
   */
  readonly state: Waiting | Failed | There<number>;
  /** From 0 to 1 while its video is made smaller. */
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
  copyId: null,
  state: waiting,
  progress: null,
  ...about,
  message: chatMessage(message),
});

/** Surely not arrived. A server that fails may have taken it all the same. */
export const hasNotArrived = (reason: unknown) => reason instanceof ApiError && reason.status < 500;

/** One page of a room's messages, the newest first, and what else the server says with them. */
export interface ChatPage<R, A> extends ListPage<ChatMessage<R>> {
  readonly about: A;
  /** How many of the newest ones the member has not seen. */
  readonly unread?: number;
}

/** A chat, as the room needs it: the calls in which it differs from others. */
export interface ChatSource<R, A> {
  /** Unlike that of any other room: "order/7". What is typed waits under this name. */
  readonly name: string;
  /** What push messages about it tell. */
  readonly news: { readonly about: Subject; readonly id?: number };
  /** Staff talk with buyer and seller: even the newest message says whose it is. */
  readonly isForThree?: boolean;
  /** The server takes no quote with a picture or video: it waits for the text that follows. */
  readonly quotesOnlyInTexts?: boolean;
  getMessages(page: number, signal: AbortSignal): Promise<ChatPage<R, A>>;
  /** Ends when the server has confirmed. */
  send(message: SendChatModel, signal: AbortSignal): Promise<unknown>;
  /** Where messages can be taken back. */
  remove?(id: number): Promise<unknown>;
}

/** The length of a page, in chats that have several. */
export const chatPageSize = 50;
