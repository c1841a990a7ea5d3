import type { Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { type Failed, failed, failureOf, there, valueIn, type Waiting, waiting } from "@/core/loaded";
import { noList } from "@/core/paging";
import { type ChatMessage, type ChatPage, chatPageSize } from "./chatMessage";
import type { ChatRoomBloc, ChatRoomState } from "./chatRoom.bloc";

type Messages<R> = readonly ChatMessage<R>[];
type RoomWork<R, A> = Work<ChatRoomState<R, A>>;

/**
 * Loads the messages of a room. Requests for the newest messages run at the same time, so that a request that hangs
 * doesn't delay new messages. A response is ignored if a later request was answered first.
 */
export class MessageLoader<R, A> {
  /** The number of the last request for the newest messages. */
  #asked = 0;
  /** The number of the latest of these requests that was answered. */
  #answered = 0;
  /** The ids of deleted messages. The responses to earlier requests may still contain these messages. */
  readonly #deleted = new Set<number | null>();

  constructor(private readonly room: Pick<ChatRoomBloc<R, A>, "source" | "state">) {}

  /** The loaded messages, newest first. */
  get messages(): Messages<R> {
    return valueIn(this.room.state.messages) ?? [];
  }

  /**
   * Loads the newest messages and the older ones that the room shows, up to `maxPagesRenewed` pages. Calls `show` with
   * the room's next state as soon as the newest messages are there, and again after the older ones.
   */
  async renew(work: RoomWork<R, A>, show: (next: ChatRoomState<R, A>) => void): Promise<void> {
    const turn = ++this.#asked;
    const showState = (state: Waiting | Failed) => {
      const { messages } = this.room.state;
      const next = messages.status === "there" ? { ...messages, renewal: state } : { ...noList, ...state };
      work.emit(this.room.state.copyWith({ messages: next }));
    };
    showState(waiting);
    try {
      const count = this.messages.length;
      let items: Messages<R> = [];
      for (let page = 1; ; page++) {
        const answer = await this.room.source.getMessages(page, work.signal);
        if (turn < this.#answered) return;
        this.#answered = turn;
        items = [...items, ...unknownAmong(answer.items, items)].filter(({ id }) => !this.#deleted.has(id));
        const isLast = answer.isLast || !answer.items.length;
        const isEnough = isLast || items.length >= count || page === maxPagesRenewed;
        // shown as soon as the new messages connect to those already loaded: none may be missing in between
        if (isEnough || this.messages.some(({ id }) => id === items.at(-1)?.id)) {
          show(this.#stateWith({ ...answer, items, isLast }));
        }
        if (isEnough) return;
      }
    } catch (error) {
      if (turn === this.#asked) showState(failed(error));
      throw error;
    }
  }

  /** Loads older messages. */
  async loadMore(work: RoomWork<R, A>) {
    const { messages } = this.room.state;
    if (messages.status !== "there" || messages.hasReachedMax) return;
    const oldest = messages.value.at(-1);
    const change = (changes: Partial<typeof messages>) => {
      const last = this.room.state.messages;
      // the list may have been reloaded meanwhile. If a reload has failed, it still has to be repeated
      if (last.status === "there" && last.value.at(-1) === oldest)
        work.emit(this.room.state.copyWith({ messages: { ...last, ...changes, renewal: last.renewal } }));
    };
    change({ next: waiting });
    try {
      let { page } = messages;
      let older: Messages<R>;
      let hasReachedMax: boolean;
      do {
        const { items, isLast } = await this.room.source.getMessages(++page, work.signal);
        // new messages that are not loaded yet move the others to later pages, and may be in this one
        older = unknownAmong(items, this.messages).filter(({ id }) => (id ?? 0) < (messages.value[0]?.id ?? 0));
        hasReachedMax = isLast || !items.length;
      } while (!older.length && !hasReachedMax);
      change(pagesOf([...this.messages, ...older], { hasReachedMax }));
    } catch (error) {
      change({ next: failed(error) });
      throw error;
    }
  }

  /** Removes a deleted message, which may be too far up to be reloaded. */
  remove(id: number, { emit }: RoomWork<R, A>) {
    this.#deleted.add(id);
    const { hasReachedMax } = this.room.state.messages;
    const left = this.messages.filter((message) => message.id !== id);
    emit(this.room.state.copyWith({ messages: pagesOf(left, { hasReachedMax }) }));
  }

  /** Returns the room's state with the newest messages in it. */
  #stateWith({ items, isLast, about, unread = 0 }: ChatPage<R, A>): ChatRoomState<R, A> {
    const last = this.room.state;
    const messages = withNewest(this.messages, items, { isAll: isLast });
    const hasReachedMax = messages.length > items.length ? last.messages.hasReachedMax : isLast;
    const foreign = items.filter(({ isOwn }) => !isOwn);
    const firstUnread = last.messages.status === "there" ? last.firstUnread : (foreign[unread - 1]?.id ?? null);
    // if a later request has failed, it still has to be repeated
    const renewed = { ...pagesOf(messages, { hasReachedMax }), renewal: failureOf(last.messages) };
    return last.copyWith({ messages: renewed, about, firstUnread });
  }
}

/** Without this limit, a member who has scrolled far back would reload all loaded messages with each new message. */
const maxPagesRenewed = 4;

/**
 * Replaces the newest loaded messages with the results of a reload. Messages missing from these results were deleted.
 * Older messages stay if the results reach back to them. Otherwise there may be a gap, and only the results are kept.
 */
function withNewest<R>(held: Messages<R>, newest: Messages<R>, { isAll }: { isAll: boolean }): Messages<R> {
  const known = new Map(held.map((message) => [message.id, message]));
  // an unchanged message stays the same object, so that later comparisons are fast
  const fresh = newest.map((message) => {
    const before = known.get(message.id);
    return before && equal(before, message) ? before : message;
  });
  const oldest = newest.at(-1);
  const place = held.findIndex(({ id }) => id === oldest?.id);
  const isConnected = !isAll && place >= 0;
  return isConnected ? [...fresh, ...held.slice(place + 1)] : fresh;
}

const unknownAmong = <R>(items: Messages<R>, held: Messages<R>) => {
  const known = new Set(held.map(({ id }) => id));
  return items.filter(({ id }) => !known.has(id));
};

/**
 * The loaded part of the list. New and deleted messages can move others to another page of results, so the number of
 * the last loaded page is calculated from the length of the list.
 */
const pagesOf = <R>(messages: Messages<R>, { hasReachedMax }: { hasReachedMax: boolean }) => {
  const page = Math.floor(messages.length / chatPageSize);
  return { ...there(messages), query: true as const, page, hasReachedMax, next: null };
};
