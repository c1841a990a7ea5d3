/*
 * Keeps one paged list of threads for either the buying or the selling side, and requests the
 * first load itself on construction. The three events go to one paged list helper, which is bound
 * to centerDiscussions in the state, and they are registered in the same group, "list".
 */
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { CenterDiscussionModel } from "./discussion.model";
import { fetchCenterDiscussions } from "./discussion.service";

export const DiscussionCentreEvent = events<{
  getCenterDiscussionData: void;
  /** Reloads the list when there may be new messages, and keeps the scroll position. */
  renew: void;
  loadMore: void;
}>("DiscussionCentreEvent");

export const DiscussionCentreState = record("DiscussionCentreState", {
  centerDiscussions: value<PagedList<CenterDiscussionModel>>(noList),
});
export type DiscussionCentreState = RecordOf<typeof DiscussionCentreState>;

/** The threads that the member has started, or those about products that the member sells. */
export class DiscussionCentreBloc extends Bloc<EventOf<typeof DiscussionCentreEvent>, DiscussionCentreState> {
  /**
   * The function reads the side when a page is fetched, not while this field is initialised, so it
   * doesn't matter that the constructor's parameter may be assigned later.
   */
  readonly #discussions = pagedList(this, "centerDiscussions", (page, _: true, signal) =>
    fetchCenterDiscussions(this.side, page, signal),
  );
  protected readonly handlers = this.define({
    getCenterDiscussionData: latest((_, work) => this.#discussions.load(true, work), { group: "list" }),
    renew: latest((_, work) => this.#discussions.renew(work), { group: "list" }),
    loadMore: droppable((_, work) => this.#discussions.loadMore(work), { group: "list" }),
  });

  constructor(readonly side: "buy" | "sell") {
    super(DiscussionCentreState());
    // Whoever creates the bloc needs to send this event only for a refresh.
    this.add(DiscussionCentreEvent.getCenterDiscussionData());
  }
}
