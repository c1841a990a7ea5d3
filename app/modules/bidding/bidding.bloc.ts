import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import { settings } from "@/core/settings";
import { watchValue } from "@/platform/liveData";
import { showFailure } from "@/ui/showFailure";
import type { ProductModel } from "../product/product.model";
import { getDetailProduct } from "../product/product.service";
import { cancelBid, sendBid } from "./bidding.service";
import { type BidEntry, readBids } from "./bids";

export const BiddingEvent = events<{
  /** Follows the live bids for as long as the bloc lives. */
  started: void;
  /** Loads the product, for a page that doesn't have it. */
  getProduct: void;
  sendAmountBid: { amount: number; onSent: () => void };
  cancelBid: { onCancelled: () => void };
}>("BiddingEvent");

export const BiddingState = record("BiddingState", {
  /** The live bids, and those before their last change; null until they have come. */
  snatchBidders: value<readonly BidEntry[] | null>(null),
  lastBidders: value<readonly BidEntry[] | null>(null),
  product: value<ProductModel | null>(null),
  /** The product can't be had, and the user has been told why. */
  hasFailed: value(false),
  /** A bid is on its way, or its end. */
  isLoadingSendBid: value(false),
});
export type BiddingState = RecordOf<typeof BiddingState>;

/** The bidding on one product. Every page has its own, which falls silent with the page. */
export class BiddingBloc extends Bloc<EventOf<typeof BiddingEvent>, BiddingState> {
  protected readonly handlers = this.define({
    started: latest((_, { emit, signal }) => {
      const show = (value: unknown) =>
        emit(this.state.copyWith({ snatchBidders: readBids(value), lastBidders: this.state.snatchBidders }));
      const stop = watchValue(`${settings.bidderPath}/${this.productId}`, show, { first: 20 });
      return new Promise((end) => {
        signal.addEventListener("abort", () => {
          stop();
          end();
        });
      });
    }),
    getProduct: latest(async (_, { emit, signal }) => {
      try {
        const product = await getDetailProduct(this.productId, signal);
        emit(this.state.copyWith({ product }));
      } catch (error) {
        if (signal.aborted) throw error;
        showFailure(error);
        emit(this.state.copyWith({ hasFailed: true }));
      }
    }),
    sendAmountBid: droppable(
      ({ amount, onSent }, work) => this.change(() => sendBid(this.productId, amount), onSent, work),
      { group: "bid" },
    ),
    cancelBid: droppable(({ onCancelled }, work) => this.change(() => cancelBid(this.productId), onCancelled, work), {
      group: "bid",
    }),
  });

  constructor(readonly productId: number) {
    super(BiddingState());
    this.add(BiddingEvent.started());
  }

  private async change(request: () => Promise<void>, onDone: () => void, { emit }: Work<BiddingState>) {
    emit(this.state.copyWith({ isLoadingSendBid: true }));
    try {
      await request();
      onDone();
    } catch (error) {
      logError("bid", error);
      showFailure(error);
    } finally {
      emit(this.state.copyWith({ isLoadingSendBid: false }));
    }
  }
}
