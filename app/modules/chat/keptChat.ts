import { UnknownOutcomeError, UserFacingError } from "@/core/api";
import { failed } from "@/core/loaded";
import { logError } from "@/core/log";
import { memberStore } from "@/core/member";
import { createOwnerCheck } from "@/core/ownerCheck";
import { bool, dateTime, int, list, model, oneOf, type RecordOf, record, text } from "@/core/record";
import { fileFromBlob } from "@/platform/files";
import { type ChatMessage, chatMessage, type UnsentMessage, unsentMessage } from "./chatMessage";
import { InvoiceHasStoreModel } from "./chatOrder.model";
import type { ChatRoomState } from "./chatRoom.bloc";

/** A quoted message, with only what its quote needs. */
const KeptQuote = record("KeptQuote", {
  id: int({ required: true }),
  kind: oneOf({ text: "text", image: "image", video: "video" } as const, { or: "text" }),
  text: text({ or: "" }),
  isOwn: bool({ or: false }),
  replyName: text({ or: "" }),
  media: text(),
  thumbnail: text(),
});

const KeptMessage = record("KeptMessage", {
  key: text({ required: true }),
  text: text({ or: "" }),
  isPicture: bool({ or: false }),
  isVideo: bool({ or: false }),
  sentAt: dateTime({ required: true }),
  sentAfter: int(),
  hasTwin: bool({ or: false }),
  quote: model(KeptQuote),
  order: model(InvoiceHasStoreModel),
});

const KeptChat = record("KeptChat", {
  message: text({ or: "" }),
  quote: model(KeptQuote),
  order: model(InvoiceHasStoreModel),
  unsent: list(KeptMessage, { or: [] }),
});

/** What a member has entered in a room and the server has not confirmed. */
type Unfinished<R> = Pick<ChatRoomState<R, unknown>, "message" | "selectedChat" | "transactionProduct" | "unsent">;

/**
 * Keeps the unsent messages and the draft of a room on the phone, for this member only, also after the app has ended.
 * Videos are too large to keep: the member is told to choose them again.
 */
export class ChatKeeper<R> {
  /** The keys of the pictures that are already stored. Pictures are large, so each is written only once. */
  readonly #pictures = new Set<string>();
  #last: Promise<unknown> = Promise.resolve();
  #next: Unfinished<R> | null = null;
  /** True once the stored data has been read. Writing before that would overwrite the data. */
  isRead = false;
  readonly #isOwner = createOwnerCheck();

  constructor(private readonly room: string) {}

  /**
   * Returns what the member has left unsent in this room. Null while the member is unknown, and once the data has been
   * read.
   */
  async read(): Promise<Unfinished<R> | null> {
    if (this.isRead || !(await this.#isOwner())) return null;
    const kept = await this.#read();
    this.isRead = true;
    return kept;
  }

  /** Stores the latest state. Changes made while a write is running are written together. */
  keep(now: Unfinished<R>): Promise<unknown> {
    this.#next = now;
    const write = async () => {
      const next = this.#next;
      this.#next = null;
      // another member may have signed in meanwhile
      if (next && (await this.#isOwner())) await this.#write(next);
    };
    this.#last = this.#last.then(write).catch((error) => logError("keepChat", error));
    return this.#last;
  }

  async #read(): Promise<Unfinished<R>> {
    const { message, quote, order, ...kept } = await this.#readTexts();
    const messages = await Promise.all(kept.unsent.map((one) => this.#restore(one)));
    const unsent = messages.filter((one) => one !== null);
    return { message, selectedChat: quote && quoted<R>(quote), transactionProduct: order, unsent };
  }

  async #readTexts(): Promise<RecordOf<typeof KeptChat>> {
    try {
      return KeptChat.fromJson(await memberStore.read(this.#texts));
    } catch {
      return KeptChat();
    }
  }

  async #restore(kept: RecordOf<typeof KeptMessage>): Promise<UnsentMessage<R> | null> {
    const { key, text, isPicture, isVideo, sentAt, sentAfter, hasTwin, order } = kept;
    const about = { text, sentAt, order, quote: kept.quote && quoted<R>(kept.quote), isOwn: true };
    const state = { key, sentAfter, hasTwin, state: failed(new UnknownOutcomeError()) };
    if (isVideo) {
      const reason = new UserFacingError("Videomu belum terkirim. Pilih lagi videonya ya.");
      return unsentMessage({ ...about, kind: "video" }, { ...state, state: failed(reason) });
    }
    if (!isPicture) return unsentMessage(about, state);
    const content = await memberStore.read(this.#pictureOf(key));
    if (!(content instanceof Blob)) return null;
    this.#pictures.add(key);
    const media = fileFromBlob(content, "foto.jpg");
    return unsentMessage({ ...about, kind: "image", media: media.url }, { ...state, media });
  }

  /**
   * The draft's quote and order are stored only if a text was typed. Otherwise, they would be sent with whatever the
   * member writes here next.
   */
  async #write({ message, selectedChat, transactionProduct: order, unsent }: Unfinished<R>) {
    const unconfirmed = unsent.filter(({ state }) => state.status !== "there");
    await this.#writePictures(unconfirmed.filter(({ message }) => message.kind === "image"));
    if (!message && !unconfirmed.length) return memberStore.remove(this.#texts);
    const messages = unconfirmed.map(({ key, message: { text, kind, sentAt, quote, order }, sentAfter, hasTwin }) => {
      const about = { isPicture: kind === "image", isVideo: kind === "video", sentAt, sentAfter, hasTwin };
      return KeptMessage({ key, text, ...about, quote: quote && asKept(quote), order });
    });
    const attached = message ? { quote: selectedChat && asKept(selectedChat), order } : {};
    return memberStore.write(this.#texts, KeptChat({ message, ...attached, unsent: messages }).toJSON());
  }

  async #writePictures(unconfirmed: readonly UnsentMessage<R>[]) {
    const pictures = new Map(unconfirmed.flatMap(({ key, media }) => (media ? [[key, media] as const] : [])));
    for (const key of this.#pictures) {
      if (pictures.has(key)) continue;
      this.#pictures.delete(key);
      await memberStore.remove(this.#pictureOf(key));
    }
    for (const [key, picture] of pictures) {
      if (this.#pictures.has(key)) continue;
      this.#pictures.add(key);
      await memberStore.write(this.#pictureOf(key), await picture.blob());
    }
  }

  readonly #pictureOf = (key: string) => `chat-picture/${this.room}/${key}`;
  get #texts() {
    return `chat/${this.room}`;
  }
}

/** A quoted card is stored as its text. */
const asKept = ({ id, kind, text, isOwn, sender, media, thumbnail }: ChatMessage) =>
  KeptQuote({
    id: id ?? 0,
    text,
    isOwn,
    replyName: sender.replyName,
    media,
    thumbnail,
    kind: kind === "image" || kind === "video" ? kind : "text",
  });

const quoted = <R>({ replyName, ...shown }: RecordOf<typeof KeptQuote>): ChatMessage<R> => {
  const message = chatMessage<R>(shown);
  return { ...message, sender: { ...message.sender, replyName } };
};
