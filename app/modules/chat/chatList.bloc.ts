import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { SellerChatItemModel } from "./sellerChat.model";
import { getCertifiedSellerChatList } from "./sellerChat.service";

export const ChatListEvent = events<{
  /** Searches the chats by the store's name, debounced while the member is typing. An empty search finds all chats. */
  getCertifiedSellerChatList: { search: string; isTyping?: boolean };
  load: { search: string };
  refresh: void;
  /** Reloads the list and keeps the scroll position. */
  renew: void;
  loadMore: void;
}>("ChatListEvent");

export const ChatListState = record("ChatListState", {
  certifiedChatList: value<PagedList<SellerChatItemModel, { search: string }>>(noList),
});
export type ChatListState = RecordOf<typeof ChatListState>;

/** The certified stores that the member has chatted with. */
export class ChatListBloc extends Bloc<EventOf<typeof ChatListEvent>, ChatListState> {
  readonly #list = pagedList(this, "certifiedChatList", getCertifiedSellerChatList);

  protected readonly handlers = this.define({
    // waits outside the group `list`, so that a renewal of the list doesn't end the search
    getCertifiedSellerChatList: latest(async ({ search, isTyping = false }, { signal }) => {
      if (isTyping) await delay(1500, signal);
      if (!signal.aborted) this.add(ChatListEvent.load({ search: search.trim() }));
    }),
    load: latest(({ search }, work) => this.#list.load({ search }, work), list),
    refresh: latest((_, work) => this.#list.refresh(work), list),
    renew: latest((_, work) => this.#list.renew(work), list),
    loadMore: droppable((_, work) => this.#list.loadMore(work), list),
  });

  constructor() {
    super(ChatListState());
    this.add(ChatListEvent.getCertifiedSellerChatList({ search: "" }));
  }
}
const list = { group: "list" };
