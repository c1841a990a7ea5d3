/*
 * Looks up the review that the member wrote for one order and holds it as a loadable value.
 * Creating the bloc starts the search at once: the constructor adds `started`, whose handler
 * passes the order and the member's side to `findOwnReview` and has `load` track the promise under
 * `review`.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductRatingModel, RatingModel } from "./rating.model";
import { findOwnReview } from "./rating.service";

export const OwnReviewEvent = events<{ started: void }>("OwnReviewEvent");

export const OwnReviewState = record("OwnReviewState", { review: value<Loaded<RatingModel>>(waiting) });
export type OwnReviewState = RecordOf<typeof OwnReviewState>;

/** The member's own review of the other side of an order. */
export class OwnReviewBloc extends Bloc<EventOf<typeof OwnReviewEvent>, OwnReviewState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "review", findOwnReview(this.order, this.isBuyer, work.signal), work)),
  });

  constructor(
    private readonly order: ProductRatingModel,
    private readonly isBuyer: boolean,
  ) {
    super(OwnReviewState());
    // Has to follow `super()`, because the `handlers` field and the constructor's parameter
    // properties are set only after it has returned.
    this.add(OwnReviewEvent.started());
  }
}
