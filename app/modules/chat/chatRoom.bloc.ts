import { ApiError, isRefusal, tryTwice, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, queued, type Work } from "@/core/bloc";
import { failed, there, valueIn, waiting } from "@/core/loaded";
import { noList, type PagedList } from "@/core/paging";
import { sessionSignal } from "@/core/session";
import type { PickedFile } from "@/platform/files";
import { prepareVideo } from "@/services/media";
import { showFailure } from "@/ui/popups/showFailure";
import { type ChatMessage, type ChatSource, hasNotArrived, type UnsentMessage, unsentMessage } from "./chatMessage";
import type { InvoiceHasStoreModel } from "./chatOrder.model";
import { ChatKeeper } from "./keptChat";
import { MessageLoader } from "./messageLoader";
import { closeEarlier, replaceSent } from "./serverCopies";

export const ChatRoomEvent = events<{
  /** Restores what the member has left unsent in this room. Does nothing while the member is unknown. */
  recall: void;
  /** Loads the newest messages, and reloads a limited number of older ones, which may have been deleted or answered. */
  getChats: void;
  /** Loads older messages. */
  loadMore: void;
  /** Sets the text in the composer. */
  setMessageChat: { message: string };
  /** Sets the message that the member is replying to, by its id; null for none. */
  setSelectedChat: { id: number | null };
  /** Sets the order that the next message is about. */
  setTransactionProduct: { order: InvoiceHasStoreModel | null };
  /** No page shows the room any more. A quote or an order is dropped if no text was typed with it. */
  left: void;
  sendChat: { text: string };
  sendMedia: { kind: "image" | "video"; file: PickedFile };
  /** Sends a message once its turn has come, unless `signal` stops it first. */
  deliver: { key: string; signal: AbortSignal };
  /** Sends a failed message again. From the tap on, the message is shown as being sent. */
  retry: { key: string };
  /** Removes an unsent message, and stops it if it is being sent. It may have arrived all the same. */
  giveUp: { key: string };
  /** Removes an unsent message, and puts its text, quote and order back into the composer. */
  edit: { key: string };
  deleteChat: { id: number };
}>("ChatRoomEvent");

/** What a room shows. `A` is the type of what the chat knows besides its messages. */
export class ChatRoomState<R, A> {
  /** Newest first. */
  readonly messages: PagedList<ChatMessage<R>> = noList;
  readonly about: A | null = null;
  /** Messages written on this phone that the server's copies have not replaced yet, oldest first. */
  readonly unsent: readonly UnsentMessage<R>[] = [];
  /** The ids of the messages that are being deleted. */
  readonly deleting: readonly number[] = [];
  readonly message: string = "";
  readonly selectedChat: ChatMessage<R> | null = null;
  readonly transactionProduct: InvoiceHasStoreModel | null = null;
  /** The id of the oldest message that was unread when the room was opened. */
  readonly firstUnread: number | null = null;

  copyWith(changes: Partial<ChatRoomState<R, A>>): ChatRoomState<R, A> {
    return Object.assign(new ChatRoomState<R, A>(), this, changes);
  }
}

/**
 * One chat room: what the member writes, and the messages that are being sent. A message is shown without waiting for
 * the network. A failed message stays in the room. If it may have arrived, the bloc looks for it on the server before
 * sending it again. `MessageLoader` loads the messages that the server has, and `serverCopies.ts` finds the sent
 * messages among them. `ChatRooms` opens the rooms.
 */
export class ChatRoomBloc<R, A> extends Bloc<EventOf<typeof ChatRoomEvent>, ChatRoomState<R, A>> {
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    recall: droppable(async (_, work) => {
      const kept = await this.#keeper.read();
      // otherwise, a room that was closed meanwhile would overwrite the kept draft with an empty one
      if (!kept || work.signal.aborted) return;
      for (const id of kept.recognised) this.#recognised.add(id);
      // a picture that had no response when the app ended may have arrived since the last request for messages
      if (kept.unsent.some(({ media, sentAfter }) => media && sentAfter !== null)) this.#loader.markStale();
      // the member may have begun to type meanwhile
      const { message, selectedChat, transactionProduct, unsent } = this.state;
      const next = this.state.copyWith({
        message: oneBelowTheOther(kept.message, message),
        selectedChat: selectedChat ?? kept.selectedChat,
        transactionProduct: transactionProduct ?? kept.transactionProduct,
        unsent: [...kept.unsent, ...unsent],
      });
      work.emit(next);
      this.#compose({ unsent: this.#withoutSent(this.#loader.messages) }, work);
    }),
    getChats: (_, work) => this.#loader.renew(work, { isWhole: true }),
    loadMore: droppable((_, work) => this.#loader.loadMore(work)),

    setMessageChat: ({ message }, work) => this.#compose({ message }, work),
    setSelectedChat: ({ id }, work) =>
      this.#compose({ selectedChat: this.#loader.messages.find((message) => message.id === id) ?? null }, work),
    setTransactionProduct: ({ order }, work) => this.#compose({ transactionProduct: order }, work),
    left: (_, work) => {
      if (!this.state.message) this.#compose({ selectedChat: null, transactionProduct: null }, work);
    },

    sendChat: ({ text }, work) => {
      this.#put({ kind: "text", text }, {}, work);
      this.#compose({ message: "" }, work);
    },
    sendMedia: ({ kind, file }, work) => this.#put({ kind, media: file.url }, { media: file }, work),
    // pictures go out one by one, because only their order tells which of the server's copies belongs to which picture.
    // Each kind of message has its own queue, so texts don't wait for pictures
    deliver: queued(({ key, signal }, work) => this.#deliver(key, signal, work), {
      by: ({ key }) => this.#unsent(key)?.message.kind ?? "text",
    }),
    retry: ({ key }, work) => {
      if (this.#unsent(key)?.state.status !== "failed") return;
      this.#change(key, { state: waiting }, work);
      void this.#startSending(key);
    },
    giveUp: ({ key }, work) => this.#forget(key, work),
    edit: ({ key }, work) => {
      const { text, quote, order } = this.#unsent(key)?.message ?? {};
      this.#forget(key, work);
      const { message, selectedChat, transactionProduct } = this.state;
      const attached = { selectedChat: quote ?? selectedChat, transactionProduct: order ?? transactionProduct };
      this.#compose({ message: oneBelowTheOther(text, message), ...attached }, work);
    },

    deleteChat: droppable(
      async ({ id }, work) => {
        work.emit(this.state.copyWith({ deleting: [...this.state.deleting, id] }));
        try {
          await this.source.remove?.(id);
          this.#loader.remove(id, work);
        } catch (error) {
          showFailure(error);
          throw error;
        } finally {
          work.emit(this.state.copyWith({ deleting: this.state.deleting.filter((one) => one !== id) }));
          this.add(ChatRoomEvent.getChats());
        }
      },
      { by: ({ id }) => id },
    ),
  });

  /** Stops messages that are being sent, by their keys. */
  readonly #stops = new Map<string, AbortController>();
  /** The ids of the server's copies that are already matched with a message sent from here. */
  readonly #recognised = new Set<number>();
  readonly #loader = new MessageLoader<R, A>(this, (next, work) => this.#show(next, work));
  readonly #keeper: ChatKeeper<R>;

  constructor(readonly source: ChatSource<R, A>) {
    super(new ChatRoomState<R, A>());
    this.#keeper = new ChatKeeper(source.name);
    this.add(ChatRoomEvent.recall());
    this.add(ChatRoomEvent.getChats());
  }

  /** True while a message is being sent or has failed: the room then stays alive without a page. */
  get isNeeded(): boolean {
    return this.state.unsent.some(({ state }) => state.status !== "there");
  }

  /** Shows newly loaded messages, and removes the unsent messages that they replace. */
  #show(next: ChatRoomState<R, A>, { emit }: Work<ChatRoomState<R, A>>) {
    const messages = valueIn(next.messages) ?? [];
    const unsent = this.#withoutSent(messages);
    emit(next.copyWith({ unsent, selectedChat: unlessDeleted(next.selectedChat, messages) }));
    // `#keep` also restores the draft if the profile failed to load at the start
    if (unsent.length < next.unsent.length || !this.#keeper.isRead) this.#keep();
  }

  /** Shows a message immediately, and starts to send it. */
  #put(about: Partial<ChatMessage<R>>, files: Partial<UnsentMessage<R>>, work: Work<ChatRoomState<R, A>>) {
    const { selectedChat, transactionProduct: order } = this.state;
    // a video chosen now replaces the first of the videos that the member was asked to choose again
    const chosenAgain = about.kind === "video" && this.state.unsent.find(isUnkeptVideo);
    const unsent = this.state.unsent.filter((one) => one !== chosenAgain);
    const isQuoteLater = this.source.quotesOnlyInTexts && about.kind !== "text";
    const quote = isQuoteLater ? null : selectedChat;
    const next = unsentMessage<R>({ ...about, quote, order, isOwn: true }, files);
    const rest = { selectedChat: isQuoteLater ? selectedChat : null, transactionProduct: null };
    this.#compose({ unsent: [...unsent, next], ...rest }, work);
    void this.#startSending(next.key);
  }

  /** Sends a message only within the current session: when its turn comes, another member may have signed in. */
  async #startSending(key: string) {
    const stop = new AbortController();
    this.#stops.set(key, stop);
    const session = sessionSignal();
    const endWithSession = () => stop.abort();
    session.addEventListener("abort", endWithSession, { once: true });
    await this.add(ChatRoomEvent.deliver({ key, signal: stop.signal }));
    session.removeEventListener("abort", endWithSession);
    this.#stops.delete(key);
  }

  async #deliver(key: string, signal: AbortSignal, work: Work<ChatRoomState<R, A>>) {
    try {
      signal.throwIfAborted();
      await this.#makeSmall(key, signal, work);
      await this.#send(key, signal, work);
    } catch (error) {
      this.#change(key, { state: failed(error), progress: null }, work);
      // the chat may have ended, and a message that was given up may have arrived all the same
      const isGivenUp = !this.#unsent(key);
      if (isGivenUp || isRefusal(error)) this.add(ChatRoomEvent.getChats());
      throw error;
    } finally {
      this.#keep();
    }
  }

  /** Compresses a video if it is too large, and creates its thumbnail. Meanwhile, the member can go on writing. */
  async #makeSmall(key: string, signal: AbortSignal, work: Work<ChatRoomState<R, A>>) {
    const { message, media, thumbnail } = this.#unsent(key) ?? {};
    if (message?.kind !== "video" || !media || thumbnail) return;
    const onProgress = (progress: number) => this.#change(key, { progress }, work);
    const upload = await prepareVideo(media, { signal, onProgress });
    const shown = { ...message, thumbnail: upload.thumbnail.url };
    this.#change(key, { message: shown, media: upload.video, thumbnail: upload.thumbnail, progress: null }, work);
  }

  async #send(key: string, signal: AbortSignal, work: Work<ChatRoomState<R, A>>) {
    const last = this.#unsent(key);
    if (!last) return;
    // an earlier try may have arrived without a response
    if (last.sentAfter !== null && (await this.#isThere(key, work))) return;
    // an earlier message may have arrived, although there was no response. Its copy must be known before this message is
    // sent: it could be taken for the copy of this message
    const isLoaded = this.state.messages.status === "there";
    if (!isLoaded || this.#loader.isStale) {
      await tryTwice(() => this.#loader.renew(work, { isWhole: false })).catch((error) => {
        // a server that can't list the messages may still accept a text. Only censored texts could then be mixed up
        if (!isLoaded || last.media || !(error instanceof ApiError)) throw error;
      });
    }
    if (last.media) {
      const unsent = closeEarlier(this.state.unsent, last.message.kind, this.#unmatched());
      work.emit(this.state.copyWith({ unsent }));
    }
    this.#change(key, { sentAfter: this.#loader.messages[0]?.id ?? 0, turn: this.#loader.lastRequest }, work);
    // stores that the server may have this message, for the next run of the app. While the app is ending, the request
    // for one message may fail, and the request for the next message may still start. If there are several unsent
    // messages, each request therefore waits until this is stored
    const isNoted = this.#keep();
    if (this.state.unsent.length > 1) await isNoted;

    const { message, media, thumbnail } = last;
    const { text, quote, order } = message;
    const type = message.kind === "image" || message.kind === "video" ? message.kind : "text";
    const model = { type, message: text, media, thumbnail, replyId: quote?.id ?? null, order } as const;
    try {
      await this.source.send(model, signal);
    } catch (error) {
      if (hasNotArrived(error)) this.#change(key, { sentAfter: null }, work);
      else this.#loader.markStale();
      const isFound = error instanceof UnknownOutcomeError && (await this.#isThere(key, work).catch(() => false));
      if (isFound) return;
      throw error;
    }
    this.#change(key, { state: there(this.#loader.lastRequest) }, work);
    // the next message doesn't wait until the room has loaded the copy of this message
    this.add(ChatRoomEvent.getChats());
  }

  /** Checks whether a message that got no response is on the server. */
  async #isThere(key: string, work: Work<ChatRoomState<R, A>>): Promise<boolean> {
    await this.#loader.renew(work, { isWhole: false });
    const match = () => work.emit(this.state.copyWith({ unsent: this.#withoutSent(this.#loader.messages) }));
    match();
    if (!this.#unsent(key)?.copyId) return false;
    this.#change(key, { state: there(this.#loader.lastRequest) }, work);
    match();
    return true;
  }

  /** Returns the unsent messages without those that the server's own copies replace. */
  #withoutSent(messages: readonly ChatMessage<R>[]): readonly UnsentMessage<R>[] {
    const { left, copyIds } = replaceSent(this.state.unsent, this.#unmatched(messages), this.#loader.lastAnswered);
    for (const id of copyIds) this.#recognised.add(id);
    return left;
  }

  /** Returns the messages that may be copies of unsent messages. */
  #unmatched(messages = this.#loader.messages): readonly ChatMessage<R>[] {
    return messages.filter(({ id }) => !this.#recognised.has(id ?? 0));
  }

  readonly #unsent = (key: string) => this.state.unsent.find((unsent) => unsent.key === key);

  #change(key: string, changes: Partial<UnsentMessage<R>>, { emit }: Work<ChatRoomState<R, A>>) {
    const unsent = this.state.unsent.map((one) => (one.key === key ? { ...one, ...changes } : one));
    emit(this.state.copyWith({ unsent }));
  }

  #forget(key: string, { emit }: Work<ChatRoomState<R, A>>) {
    emit(this.state.copyWith({ unsent: this.state.unsent.filter((unsent) => unsent.key !== key) }));
    this.#stops.get(key)?.abort();
    this.#keep();
  }

  #compose(changes: Partial<ChatRoomState<R, A>>, { emit }: Work<ChatRoomState<R, A>>) {
    emit(this.state.copyWith(changes));
    this.#keep();
  }

  #keep(): Promise<unknown> {
    if (!this.#keeper.isRead) return this.add(ChatRoomEvent.recall());
    return this.#keeper.keep({ ...this.state, recognised: [...this.#recognised] });
  }
}

/** A video from an earlier run of the app, whose file was not kept. */
const isUnkeptVideo = ({ message, media }: UnsentMessage) => message.kind === "video" && !media;

const oneBelowTheOther = (...words: readonly (string | undefined)[]) => words.filter(Boolean).join("\n");

/**
 * Returns null if the quoted message was deleted. A quoted message that is older than all loaded ones may still exist.
 */
function unlessDeleted<R>(quote: ChatMessage<R> | null, messages: readonly ChatMessage<R>[]) {
  const isNewer = (quote?.id ?? 0) > (messages.at(-1)?.id ?? 0);
  return isNewer && !messages.some(({ id }) => id === quote?.id) ? null : quote;
}
