/*
 * Keeps the paged showcases of the member's own store and deletes single ones. The list events
 * share one pagedList, which is bound to the listShowcase field of the state. The first load
 * starts in the constructor, and a deletion hands changeInList a callback that reloads the list.
 */
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { changeInList } from "@/ui/lists/changeInList";
import { getOwnStore } from "./seller.bloc";
import type { StoreShowcaseModel } from "./showcase.model";
import { deleteShowcase, getStoreShowcaseList } from "./store.service";

export const OwnShowcasesEvent = events<{
  getStoreShowcaseList: void;
  /** Reloads the list. The scroll position stays. */
  renew: void;
  getNextPage: void;
  deleteStoreShowcase: { showcaseId: number };
}>("OwnShowcasesEvent");

export const OwnShowcasesState = record("OwnShowcasesState", {
  listShowcase: value<PagedList<StoreShowcaseModel>>(noList),
});
export type OwnShowcasesState = RecordOf<typeof OwnShowcasesState>;

/** The showcases of the member's own store. */
export class OwnShowcasesBloc extends Bloc<EventOf<typeof OwnShowcasesEvent>, OwnShowcasesState> {
  /**
   * Each page request first asks getOwnStore for the store's id, which may have to wait for the
   * store to load; if that throws, the request fails too. The key is just true because the list
   * has no filter.
   */
  readonly #showcases = pagedList(this, "listShowcase", async (page, _: true, signal) =>
    getStoreShowcaseList((await getOwnStore()).id, page, signal),
  );
  /**
   * The three list handlers share the group "list" because they work on the same pagedList.
   * Deletions are keyed by showcase id instead, so removing one showcase doesn't block removing
   * another.
   */
  protected readonly handlers = this.define({
    getStoreShowcaseList: latest((_, work) => this.#showcases.load(true, work), { group: "list" }),
    renew: latest((_, work) => this.#showcases.renew(work), { group: "list" }),
    getNextPage: droppable((_, work) => this.#showcases.loadMore(work), { group: "list" }),

    deleteStoreShowcase: droppable(
      ({ showcaseId }) => changeInList(deleteShowcase(showcaseId), () => this.add(OwnShowcasesEvent.renew())),
      { by: ({ showcaseId }) => showcaseId },
    ),
  });

  constructor() {
    super(OwnShowcasesState());
    // The handlers are a field of this class, which is set only after super returns, so the first
    // event is added here.
    this.add(OwnShowcasesEvent.getStoreShowcaseList());
  }
}
