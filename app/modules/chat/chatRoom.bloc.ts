import { isGlobalRefusal, isRefusal, resolveOutcome, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, queued, type Work } from "@/core/bloc";
import { failed, there, valueIn, waiting } from "@/core/loaded";
import { noList, type PagedList } from "@/core/paging";
import { sessionSignal } from "@/core/session";
import type { PickedFile } from "@/platform/files";
import { prepareVideo } from "@/services/media";
import { showFailure } from "@/ui/popups/showFailure";
import { type ChatMessage, type ChatSource, type UnsentMessage, unsentMessage } from "./chatMessage";
import type { InvoiceHasStoreModel } from "./chatOrder.model";
import { ChatKeeper } from "./keptChat";
import { MessageLoader } from "./messageLoader";
import { arrivalOf, isAlike } from "./serverCopies";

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
 * One chat room: what the member writes, and the messages that are being sent. `ChatRooms` opens the rooms.
 *
 * A message is shown without waiting for the network. After the server has confirmed the message, the next reload
 * replaces it with the server's copy. If there was no response, `arrivalOf` looks for the copy after each reload. Unless
 * the copy is certain, the message stays in the room, and the member decides whether to send it again.
 */
export class ChatRoomBloc<R, A> extends Bloc<EventOf<typeof ChatRoomEvent>, ChatRoomState<R, A>> {
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    recall: droppable(async (_, work) => {
      const kept = await this.#keeper.read();
      // otherwise, a room that was closed meanwhile would overwrite the kept draft with an empty one
      if (!kept || work.signal.aborted) return;
      // the member may have begun to type meanwhile, and the newest messages may be there
      const { message, selectedChat, transactionProduct, unsent } = this.state;
      const left = kept.unsent.filter((one) => arrivalOf(one, this.#loader.messages) !== "certain");
      const restored = {
        message: oneBelowTheOther(kept.message, message),
        selectedChat: selectedChat ?? kept.selectedChat,
        transactionProduct: transactionProduct ?? kept.transactionProduct,
        unsent: [...left, ...unsent],
      };
      this.#compose(restored, work);
    }),
    getChats: (_, work) => this.#reload(work),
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
    // each kind of message has its own queue, so texts don't wait for pictures
    deliver: queued(({ key, signal }, work) => this.#deliver(key, signal, work), {
      by: ({ key }) => this.#unsent(key)?.message.kind ?? "text",
    }),
    retry: async ({ key }, work) => {
      const last = this.#unsent(key);
      if (last?.state.status !== "failed") return;
      const session = sessionSignal();
      const newest = this.#loader.messages[0]?.id ?? 0;
      // the chat may already show an earlier attempt to send this picture
      this.#change(key, { state: waiting, hasTwin: last.hasTwin || last.media !== null }, work);
      try {
        if (last.sentAfter !== null) await this.#reload(work);
        // otherwise, the message could be sent for another member, who has signed in meanwhile
        session.throwIfAborted();
        // if a new message in the chat may be this one, the member must see that before it is sent again
        const unseen = this.#loader.messages.filter(({ id }) => (id ?? 0) > newest);
        if (arrivalOf(last, unseen) !== "unlikely") throw new UnknownOutcomeError();
        void this.#startSending(key);
      } catch {
        this.#change(key, { state: failed(new UnknownOutcomeError()) }, work);
      }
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
  readonly #loader = new MessageLoader<R, A>(this);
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

  /** Loads the newest messages, and removes the unsent messages that have certainly arrived. */
  #reload(work: Work<ChatRoomState<R, A>>): Promise<void> {
    const confirmed = this.state.unsent.filter(({ state }) => state.status === "there").map(({ key }) => key);
    return this.#loader.renew(work, (next) => {
      const messages = valueIn(next.messages) ?? [];
      const unsent = next.unsent.filter(
        (one) => !confirmed.includes(one.key) && arrivalOf(one, messages) !== "certain",
      );
      work.emit(next.copyWith({ unsent, selectedChat: unlessDeleted(next.selectedChat, messages) }));
      // `#keep` also restores the draft if the profile failed to load at the start
      if (unsent.length < next.unsent.length || !this.#keeper.isRead) this.#keep();
    });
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
      this.#keep();
      // the note under the message shows only the server's words, which don't tell a suspended member how to appeal
      if (isGlobalRefusal(error)) showFailure(error);
      // the chat may have ended, and a message that was given up may have arrived all the same
      const isGivenUp = !this.#unsent(key);
      if (isGivenUp || isRefusal(error)) this.add(ChatRoomEvent.getChats());
      throw error;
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
    // without the list, an older message could be mistaken for the copy of this message
    if (this.state.messages.status !== "there") await this.#reload(work);
    const last = this.#unsent(key);
    if (!last) return;
    this.#change(key, { sentAfter: last.sentAfter ?? this.#loader.messages[0]?.id ?? 0 }, work);
    const twins = this.state.unsent.filter((one) => one.sentAfter !== null && isAlike(one.message, last.message));
    if (twins.length > 1) for (const twin of twins) this.#change(twin.key, { hasTwin: true }, work);
    // the next run of the app has to know that the server may have this message
    await this.#keep();

    const { message, media, thumbnail } = last;
    const { text, quote, order } = message;
    const type = message.kind === "image" || message.kind === "video" ? message.kind : "text";
    const model = { type, message: text, media, thumbnail, replyId: quote?.id ?? null, order } as const;
    const find = async () => {
      await this.#reload(work);
      return this.#unsent(key) ? undefined : true;
    };
    await resolveOutcome(this.source.send(model, signal), find);
    this.#change(key, { state: there(null) }, work);
    this.#keep();
    const reload = this.add(ChatRoomEvent.getChats());
    // the next text doesn't wait for the reload. The next picture does: otherwise, the copy of this picture could be
    // mistaken for the copy of the next
    if (media) await reload;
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
    return this.#keeper.keep(this.state);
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
