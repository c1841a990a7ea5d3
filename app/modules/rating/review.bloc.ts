/*
 * Sends a review and, if the outcome of a try is unknown, can learn from the rating history
 * whether it arrived. The handler gives `IdempotentSender` the request, the lookup and the review
 * itself, and `submit` reports the outcome in `sending`, which is null before the first send.
 */
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { IdempotentSender } from "@/core/idempotentSender";
import type { Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import { submit } from "@/ui/forms/submit";
import { getRatingHistory, sendReview } from "./rating.service";

export const ReviewEvent = events<{
  sendRatingProducts: { rate: number; message: string; photos: readonly PickedFile[] };
}>("ReviewEvent");

export const ReviewState = record("ReviewState", { sending: value<Loaded<string> | null>(null) });
export type ReviewState = RecordOf<typeof ReviewState>;

/** Sends the review of one order, from its buyer or its seller. */
export class ReviewBloc extends Bloc<EventOf<typeof ReviewEvent>, ReviewState> {
  /** After an expired session, the form still knows its attempt without a response, and can confirm it. */
  static override readonly lifetime = "member";

  /**
   * Belongs to the bloc and not to the handler, because it has to remember a try from one event to
   * the next.
   */
  readonly #sending = new IdempotentSender<string>();
  protected readonly handlers = this.define({
    sendRatingProducts: droppable(({ type: _, ...review }, work) => {
      // The event's `type` is split off above, so `review` holds just the rate, the message and
      // the photos.
      const { orderId, isBuyer } = this.about;
      const send = () => sendReview({ orderId, role: isBuyer ? "buyer" : "seller", ...review });
      const findOut = async () => {
        // The history calls the seller's side `store`, whereas the path for sending calls it
        // `seller`.
        const { items } = await getRatingHistory(isBuyer ? "buyer" : "store", 1);
        // The stars have to match as well as the order: an order that still has rate 0 doesn't
        // confirm a review with 5 stars.
        const isThere = items.some(({ id, rate }) => id === orderId && rate === review.rate);
        return isThere ? "Ulasan berhasil dikirim." : undefined;
      };
      return submit(this, "sending", this.#sending.send(send, findOut, review), work);
    }),
  });

  constructor(private readonly about: { readonly orderId: number; readonly isBuyer: boolean }) {
    super(ReviewState());
  }
}
