import { isRefusal, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, queued, type Work } from "@/core/bloc";
import { type Failed, failed, there, type Waiting, waiting } from "@/core/loaded";
import { noList, type PagedList } from "@/core/paging";
import { untilSessionEnds } from "@/core/session";
import type { PickedFile } from "@/platform/files";
import { prepareVideo } from "@/services/media";
import { showFailure } from "@/ui/showFailure";
import {
  type ChatMessage,
  type ChatPage,
  type ChatSource,
  chatPageSize,
  hasNotArrived,
  type UnsentMessage,
  unsentMessage,
} from "./chatMessage";
import type { InvoiceHasStoreModel } from "./chatOrder.model";
import { ChatKeeper } from "./keptChat";
import { arrived, withNewest } from "./messageList";

export const ChatRoomEvent = events<{
  /** Puts back what its member has left here, as soon as it is known who he is. */
  recall: void;
  /** Loads the newest messages, and again all that are there: one further up may have been deleted or answered. */
  getChats: void;
  /** Loads older ones. */
  loadMore: void;
  /** What stands in the composer. */
  setMessageChat: { message: string };
  /** The message that the next one answers, by its id; null for none. */
  setSelectedChat: { id: number | null };
  /** The order that the next message is about. */
  setTransactionProduct: { order: InvoiceHasStoreModel | null };
  /** Nobody looks any more. What was attached without a word is given up. */
  left: void;
  sendChat: { text: string };
  sendMedia: { kind: "image" | "video"; file: PickedFile };
  /** Brings a message to the server, once its turn has come, unless it is stopped before. */
  deliver: { key: string; signal: AbortSignal };
  /** The same for one that has failed: it is on its way from the tap on. */
  retry: { key: string };
  /** Stops a message that has not arrived yet, and forgets it. */
  giveUp: { key: string };
  /** The same, and its words go back into the composer. */
  edit: { key: string };
  deleteChat: { id: number };
}>("ChatRoomEvent");

/** What a room shows. `A` is what its chat knows besides the messages. */
export class ChatRoomState<R, A> {
  /** The newest first. */
  readonly messages: PagedList<ChatMessage<R>> = noList;
  readonly about: A | null = null;
  /** Those that the server does not have yet, in the order in which they were written. */
  readonly unsent: readonly UnsentMessage<R>[] = [];
  /** Those that are being deleted. */
  readonly deleting: readonly number[] = [];
  readonly message: string = "";
  readonly selectedChat: ChatMessage<R> | null = null;
  readonly transactionProduct: InvoiceHasStoreModel | null = null;
  /** The oldest message that was new to the member when he came. */
  readonly firstUnread: number | null = null;

  copyWith(changes: Partial<ChatRoomState<R, A>>): ChatRoomState<R, A> {
    return Object.assign(new ChatRoomState<R, A>(), this, changes);
  }
}

/**
 * One room of whichever chat: its messages, and the queue of those that go out. A text never waits for the network, and
 * none is lost: what fails stays in the room, and can be sent again without arriving twice. `chatRooms` opens rooms.
 */
export class ChatRoomBloc<R, A> extends Bloc<EventOf<typeof ChatRoomEvent>, ChatRoomState<R, A>> {
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    recall: droppable(async (_, work) => {
      const kept = await this.#keeper.read();
      // otherwise a room that was left meanwhile would overwrite this with an empty one
      if (!kept || work.signal.aborted) return;
      for (const id of kept.recognised) this.#recognised.add(id);
      // what was on its way as the app ended may have arrived since the last look
      if (kept.unsent.some(({ media, sentAfter }) => media && sentAfter !== null)) this.#lost = this.#asked;
      // he may have begun to type meanwhile
      const { message, selectedChat, transactionProduct, unsent } = this.state;
      const next = this.state.copyWith({
        message: oneBelowTheOther(kept.message, message),
        selectedChat: selectedChat ?? kept.selectedChat,
        transactionProduct: transactionProduct ?? kept.transactionProduct,
        unsent: [...kept.unsent, ...unsent],
      });
      work.emit(next);
      this.#compose({ unsent: this.#withoutSent(this.#messages) }, work);
    }),
    getChats: (_, work) => this.#renew(work, { isWhole: true }),
    loadMore: droppable((_, work) => this.#getOlder(work)),

    setMessageChat: ({ message }, work) => this.#compose({ message }, work),
    setSelectedChat: ({ id }, work) =>
      this.#compose({ selectedChat: this.#messages.find((message) => message.id === id) ?? null }, work),
    setTransactionProduct: ({ order }, work) => this.#compose({ transactionProduct: order }, work),
    left: (_, work) => {
      if (!this.state.message) this.#compose({ selectedChat: null, transactionProduct: null }, work);
    },

    sendChat: ({ text }, work) => {
      this.#put({ kind: "text", text }, {}, work);
      this.#compose({ message: "" }, work);
    },
    sendMedia: ({ kind, file }, work) => this.#put({ kind, media: file.url }, { media: file }, work),
    // one picture after the other, for nothing but their order tells whose copy is whose; none of them holds up a text
    deliver: queued(({ key, signal }, work) => this.#deliver(key, signal, work), {
      by: ({ key }) => this.#unsent(key)?.message.kind ?? "text",
    }),
    retry: ({ key }, work) => {
      if (this.#unsent(key)?.state.status !== "failed") return;
      this.#change(key, { state: waiting }, work);
      void this.#letGo(key);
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
          this.#takeAway(id, work);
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

  /** Stops what is on its way. */
  readonly #stops = new Map<string, AbortController>();
  /** Messages of the server that are known to be one that went out here. */
  readonly #recognised = new Set<number>();
  /** The number of the last request for messages. */
  #asked = 0;
  /** The last request for the whole room, not only for its newest messages. */
  #lastWhole = 0;
  /** The request whose answer is shown. */
  #answered = 0;
  /** The last request before a message got lost that may have arrived all the same; 0 once a later one is answered. */
  #lost = 0;
  readonly #keeper: ChatKeeper<R>;

  constructor(readonly source: ChatSource<R, A>) {
    super(new ChatRoomState<R, A>());
    this.#keeper = new ChatKeeper(source.name);
    this.add(ChatRoomEvent.recall());
    this.add(ChatRoomEvent.getChats());
  }

  /** Something is on its way, or waits to be sent again: the room lives on, though nobody looks. */
  get isNeeded(): boolean {
    return this.state.unsent.some(({ state }) => state.status !== "there");
  }

  get #messages(): readonly ChatMessage<R>[] {
    const { messages } = this.state;
    return messages.status === "there" ? messages.value : [];
  }

  /**
   * Reads the newest messages and, if `isWhole`, the older ones that the room shows. Each page is shown as soon as it
   * is there, so new messages don't wait for old ones. Requests that overlap don't end each other.
   */
  async #renew(work: Work<ChatRoomState<R, A>>, { isWhole }: { isWhole: boolean }): Promise<void> {
    const turn = ++this.#asked;
    if (isWhole) this.#lastWhole = turn;
    const showState = (state: Waiting | Failed) => {
      const { messages } = this.state;
      const isThere = messages.status === "there";
      work.emit(this.state.copyWith({ messages: isThere ? { ...messages, renewal: state } : { ...noList, ...state } }));
    };
    showState(waiting);
    try {
      const count = isWhole ? this.#messages.length : 0;
      let items: readonly ChatMessage<R>[] = [];
      for (let page = 1; ; page++) {
        const answer = await this.source.getMessages(page, work.signal);
        const isLatest = turn === this.#lastWhole;
        // a later answer is there already, of the newest alone
        if (turn < this.#answered) return isLatest ? this.#renew(work, { isWhole }) : undefined;
        this.#answered = turn;
        if (turn > this.#lost) this.#lost = 0;
        items = [...items, ...unknownAmong(answer.items, items)];
        const isLast = answer.isLast || !answer.items.length;
        const isEnough = isLast || items.length >= count || page === mostPagesRenewed;
        // between what is new and what was there nothing may be missing
        if (isEnough || this.#messages.some(({ id }) => id === items.at(-1)?.id)) {
          this.#show({ ...answer, items, isLast }, work);
        }
        if (isEnough || !isLatest) return;
      }
    } catch (error) {
      if (turn === this.#asked) showState(failed(error));
      throw error;
    }
  }

  #show({ items, isLast, about, unread = 0 }: ChatPage<R, A>, { emit }: Work<ChatRoomState<R, A>>) {
    const last = this.state;
    const messages = withNewest(this.#messages, items, { isAll: isLast });
    const hasReachedMax = messages.length > items.length ? last.messages.hasReachedMax : isLast;
    const foreign = items.filter(({ isOwn }) => !isOwn);
    const firstUnread = last.messages.status === "there" ? last.firstUnread : (foreign[unread - 1]?.id ?? null);
    const unsent = this.#withoutSent(messages);
    const selectedChat = unlessDeleted(last.selectedChat, messages);
    emit(last.copyWith({ messages: pagesOf(messages, { hasReachedMax }), about, unsent, firstUnread, selectedChat }));
    // at the start his profile may have failed
    if (unsent.length < last.unsent.length || !this.#keeper.isRead) this.#keep();
  }

  /** It may stand further up than anybody looks again. An answer to what was asked before would bring it back. */
  #takeAway(id: number, { emit }: Work<ChatRoomState<R, A>>) {
    this.#answered = ++this.#asked;
    const { hasReachedMax } = this.state.messages;
    const left = this.#messages.filter((message) => message.id !== id);
    emit(this.state.copyWith({ messages: pagesOf(left, { hasReachedMax }) }));
  }

  async #getOlder(work: Work<ChatRoomState<R, A>>) {
    const { messages } = this.state;
    if (messages.status !== "there" || messages.hasReachedMax) return;
    const oldest = messages.value.at(-1);
    const change = (changes: Partial<typeof messages>) => {
      const last = this.state.messages;
      // the list may have begun anew meanwhile
      if (last.status === "there" && last.value.at(-1) === oldest)
        work.emit(this.state.copyWith({ messages: { ...last, ...changes } }));
    };
    change({ next: waiting });
    try {
      let { page } = messages;
      let older: readonly ChatMessage<R>[];
      let hasReachedMax: boolean;
      do {
        const { items, isLast } = await this.source.getMessages(++page, work.signal);
        older = unknownAmong(items, this.#messages);
        hasReachedMax = isLast || !items.length;
      } while (!older.length && !hasReachedMax);
      change(pagesOf([...this.#messages, ...older], { hasReachedMax }));
    } catch (error) {
      change({ next: failed(error) });
      throw error;
    }
  }

  /** Shows a message before anybody else has it, and lets it go. */
  #put(about: Partial<ChatMessage<R>>, files: Partial<UnsentMessage<R>>, work: Work<ChatRoomState<R, A>>) {
    const { selectedChat, transactionProduct: order } = this.state;
    // a video that he was asked to choose again gives way to the one that he has chosen now
    const unsent = this.state.unsent.filter((one) => about.kind !== "video" || !isUnkeptVideo(one));
    const isQuoteLater = this.source.quotesOnlyInTexts && about.kind !== "text";
    const quote = isQuoteLater ? null : selectedChat;
    const next = unsentMessage<R>({ ...about, quote, order, isOwn: true }, files);
    const rest = { selectedChat: isQuoteLater ? selectedChat : null, transactionProduct: null };
    this.#compose({ unsent: [...unsent, next], ...rest }, work);
    void this.#letGo(next.key);
  }

  /** It belongs to the session of this moment: its turn may come when somebody else has signed in. */
  async #letGo(key: string) {
    const stop = new AbortController();
    this.#stops.set(key, stop);
    const session = untilSessionEnds();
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
      this.#change(key, { state: failed(error), progress: null, ...(hasNotArrived(error) && untried) }, work);
      // the chat may be over, and what was given up may have arrived all the same
      const isGivenUp = !this.#unsent(key);
      if (isGivenUp || isRefusal(error)) this.add(ChatRoomEvent.getChats());
      throw error;
    } finally {
      this.#keep();
    }
  }

  /** A video that is too large, while one goes on talking. */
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
    // an earlier try may have got through, though nobody has heard of it
    if (last.sentAfter !== null && (await this.#isThere(key, work))) return;
    const isUnclear = last.media && this.#lost > 0;
    if (this.state.messages.status !== "there" || isUnclear) await this.#renew(work, { isWhole: false });
    if (last.media) this.#closeEarlier(last, work);
    this.#change(key, { sentAfter: this.#messages[0]?.id ?? 0 }, work);
    // the next run has to know that the server may have it: an app that ends cuts off one message, and lets the next go
    const isNoted = this.#keep();
    if (this.state.unsent.length > 1) await isNoted;

    const { message, media, thumbnail } = last;
    const { text, quote, order } = message;
    const type = message.kind === "image" || message.kind === "video" ? message.kind : "text";
    const model = { type, message: text, media, thumbnail, replyId: quote?.id ?? null, order } as const;
    try {
      await this.source.send(model, signal);
    } catch (error) {
      if (!hasNotArrived(error)) this.#lost = this.#asked;
      const isFound = error instanceof UnknownOutcomeError && (await this.#isThere(key, work).catch(() => false));
      if (isFound) return;
      throw error;
    }
    this.#change(key, { state: there(this.#asked) }, work);
    // the next one doesn't wait until the room has this one's copy
    this.add(ChatRoomEvent.getChats());
  }

  /**
   * The room can't tell pictures apart. So before the next one goes out, each lost one is matched with its copy on the
   * server, or counts as not arrived: a later copy can't be its own.
   */
  #closeEarlier({ message: { kind } }: UnsentMessage<R>, { emit }: Work<ChatRoomState<R, A>>) {
    const unsent = this.state.unsent.map((one) => {
      const isLost = one.media && one.message.kind === kind && one.state.status !== "there";
      return isLost && !arrived(this.#messages, one, this.#recognised) ? { ...one, ...untried } : one;
    });
    emit(this.state.copyWith({ unsent }));
  }

  /** Asks the server for a message whose answer got lost. */
  async #isThere(key: string, work: Work<ChatRoomState<R, A>>): Promise<boolean> {
    await this.#renew(work, { isWhole: false });
    const unsent = this.#unsent(key);
    if (!unsent || !arrived(this.#messages, unsent, this.#recognised)) return false;
    this.#change(key, { state: there(this.#asked) }, work);
    work.emit(this.state.copyWith({ unsent: this.#withoutSent(this.#messages) }));
    return true;
  }

  /** The server's own copy takes the place of what has gone out, and of a text that has arrived though nobody heard. */
  #withoutSent(messages: readonly ChatMessage<R>[]): readonly UnsentMessage<R>[] {
    const left = this.state.unsent.filter((unsent) => {
      const { state, media, sentAfter } = unsent;
      // a text, or a video that was not kept
      const isLost = state.status === "failed" && !media && sentAfter !== null;
      if (state.status !== "there" && !isLost) return true;
      const copy = arrived(messages, unsent, this.#recognised);
      if (copy?.id) this.#recognised.add(copy.id);
      // an answer to what was asked before knows nothing of it
      const isTooEarly = state.status === "there" && this.#answered <= state.value;
      return (isLost || isTooEarly) && !copy;
    });
    const copies = new Set<number | null>(this.#recognised);
    return left.map((unsent) => {
      const isOut = unsent.state.status === "waiting" && unsent.sentAfter !== null;
      const copyId = (isOut && arrived(messages, unsent, copies)?.id) || null;
      copies.add(copyId);
      return { ...unsent, copyId };
    });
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

/** Otherwise, whoever has read far back would load all of that again with each new message. */
const mostPagesRenewed = 4;

const untried = { sentAfter: null };

/** A video from an earlier run of the app. The file itself was not kept. */
const isUnkeptVideo = ({ message, media }: UnsentMessage) => message.kind === "video" && !media;

const oneBelowTheOther = (...words: readonly (string | undefined)[]) => words.filter(Boolean).join("\n");

const unknownAmong = <R>(items: readonly ChatMessage<R>[], held: readonly ChatMessage<R>[]) => {
  const known = new Set(held.map(({ id }) => id));
  return items.filter(({ id }) => !known.has(id));
};

/** A quoted message that is older than all loaded ones may still exist. */
function unlessDeleted<R>(quote: ChatMessage<R> | null, messages: readonly ChatMessage<R>[]) {
  const isNewer = (quote?.id ?? 0) > (messages.at(-1)?.id ?? 0);
  return isNewer && !messages.some(({ id }) => id === quote?.id) ? null : quote;
}

/** The list as far as it goes. Messages come and go at its head, so its length says which page follows. */
const pagesOf = <R>(messages: readonly ChatMessage<R>[], { hasReachedMax }: { hasReachedMax: boolean }) => {
  const page = Math.floor(messages.length / chatPageSize);
  return { ...there(messages), query: true as const, page, hasReachedMax, next: null };
};
