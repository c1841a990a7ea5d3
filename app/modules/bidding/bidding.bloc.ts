import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { settings } from "@/core/settings";
import type { ProductModel } from "@/modules/product/product.model";
import { getDetailProduct } from "@/modules/product/product.service";
import { watchValue } from "@/platform/liveData";
import { submit } from "@/ui/forms/submit";
import { cancelBid, sendBid } from "./bidding.service";
import { type BidEntry, readBids } from "./bids";

export const BiddingEvent = events<{
  /** Follows the live bids until the bloc is closed. */
  started: void;
  /** Loads the product, for a page that doesn't have it. */
  getProduct: void;
  sendAmountBid: { amount: number };
  cancelBid: void;
}>("BiddingEvent");

export const BiddingState = record("BiddingState", {
  /** The live bids now (`snatchBidders`) and before their last change (`lastBidders`). Both are null at first. */
  snatchBidders: value<readonly BidEntry[] | null>(null),
  lastBidders: value<readonly BidEntry[] | null>(null),
  product: value<Loaded<ProductModel>>(waiting),
  /** The outcome of the last bid (`sending`) and of the last cancellation (`cancelling`). */
  sending: value<Loaded<true> | null>(null),
  cancelling: value<Loaded<true> | null>(null),
});
export type BiddingState = RecordOf<typeof BiddingState>;

/**
 * The bidding on one product. For a while after a sale, others can bid for the product and win it from its first buyer;
 * the app calls this "Tikung", the code "snatch". Each page has a bloc of its own, which ends with the page.
 */
export class BiddingBloc extends Bloc<EventOf<typeof BiddingEvent>, BiddingState> {
  /** After an expired session, the page still knows its attempt without a response, and can confirm it. */
  static override readonly lifetime = "member";

  readonly #sender = new IdempotentSender<true>();

  protected readonly handlers = this.define({
    started: latest((_, { emit, signal }) => {
      const show = (value: unknown) =>
        emit(this.state.copyWith({ snatchBidders: readBids(value), lastBidders: this.state.snatchBidders }));
      const stop = watchValue(`${settings.bidderPath}/${this.productId}`, show);
      return new Promise((end) => {
        signal.addEventListener("abort", () => {
          stop();
          end();
        });
      });
    }),
    getProduct: latest((_, work) => load(this, "product", getDetailProduct(this.productId, work.signal), work)),

    sendAmountBid: droppable(
      ({ amount }, work) => submit(this, "sending", sendBid(this.productId, amount, this.#sender), work),
      { group: "bid" },
    ),
    cancelBid: droppable((_, work) => submit(this, "cancelling", cancelBid(this.productId, this.#sender), work), {
      group: "bid",
    }),
  });

  constructor(readonly productId: number) {
    super(BiddingState());
    this.add(BiddingEvent.started());
  }
}
