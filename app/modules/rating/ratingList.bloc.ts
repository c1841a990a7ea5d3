import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { valueIn, withValue } from "@/core/loaded";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/popups/showFailure";
import type { RatedUserModel, RatingModel } from "./rating.model";
import { type RatingPage, type RatingQuery, toggleHelpful } from "./rating.service";

export const RatingEvent = events<{
  /** Filters the ratings by stars, and sorts them. */
  setFilter: RatingQuery;
  refresh: void;
  /** Reloads the list and keeps the scroll position. */
  renew: void;
  loadMore: void;
  /** Marks a review as helpful, or removes that mark. */
  onHelped: { reviewId: number };
}>("RatingEvent");

export const RatingState = record("RatingState", {
  listRating: value<PagedList<RatingModel, RatingQuery>>(noList),
  /** The person that the ratings are about, if the server names them. */
  subData: value<RatedUserModel | null>(null),
});
export type RatingState = RecordOf<typeof RatingState>;

export const allRatings: RatingQuery = { rate: 0, sort: "newest" };

type Ask = (query: RatingQuery & { page: number }, signal: AbortSignal) => Promise<RatingPage>;

/** The ratings of one person or store. Each tab has its own bloc, so that no response appears in the wrong tab. */
export class RatingListBloc extends Bloc<EventOf<typeof RatingEvent>, RatingState> {
  #subData: RatedUserModel | null = null;
  readonly #ratings = pagedList(this, "listRating", async (page, query: RatingQuery, signal) => {
    const found = await this.ask({ ...query, page }, signal);
    this.#subData = found.about;
    return found;
  });
  protected readonly handlers = this.define({
    setFilter: latest((query, work) => this.#showing(this.#ratings.load(query, work), work), { group: "list" }),
    refresh: latest((_, work) => this.#showing(this.#ratings.refresh(work), work), { group: "list" }),
    renew: latest((_, work) => this.#showing(this.#ratings.renew(work), work), { group: "list" }),
    loadMore: droppable((_, work) => this.#ratings.loadMore(work), { group: "list" }),

    onHelped: droppable(
      async ({ reviewId }, work) => {
        const isHelp = valueIn(this.state.listRating)?.find(({ id }) => id === reviewId)?.isHelp ?? 0;
        const mark = (isHelp: number) => {
          const marked = (review: RatingModel) => (review.id === reviewId ? review.copyWith({ isHelp }) : review);
          const listRating = withValue<readonly RatingModel[], RatingState["listRating"]>(
            this.state.listRating,
            (reviews) => reviews.map(marked),
          );
          work.emit(this.state.copyWith({ listRating }));
        };
        // optimistic update: the mark changes immediately, and is rolled back if the request fails
        mark(isHelp === 1 ? 0 : 1);
        try {
          await toggleHelpful(reviewId);
        } catch (error) {
          mark(isHelp);
          showFailure(error);
          // If there was no response, the server may have changed the mark all the same. The server can only toggle the
          // mark, so taps are ignored until the real mark is known.
          await this.add(RatingEvent.renew());
          throw error;
        }
      },
      { by: ({ reviewId }) => reviewId },
    ),
  });

  constructor(private readonly ask: Ask) {
    super(RatingState());
    this.add(RatingEvent.setFilter(allRatings));
  }

  async #showing(loading: Promise<void>, work: Work<RatingState>) {
    await loading;
    work.emit(this.state.copyWith({ subData: this.#subData }));
  }
}
