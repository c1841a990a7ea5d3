/*
 * Loads the member's queue and decides what a tap on an entry does. If it isn't the member's turn,
 * the tap opens the product. If it is, the tap leads to the normal checkout, or to a payment of
 * only the difference when the entry is a top-up. While either is prepared, `selectedQueue` holds
 * the product's id, and further taps are dropped.
 */
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, waiting } from "@/core/loaded";
import { logError } from "@/core/log";
import { untilLeft } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import { showMessageSheet } from "@/ui/showMessageSheet";
import { CheckoutBloc, CheckoutEvent } from "../checkout/checkout.bloc";
import { beginPayment } from "../payment/beginPayment";
import { openProductFromCard } from "../product/openProductFromCard";
import type { QueueModel } from "./queue.model";
import { checkoutTopup, getCheckoutTopup, getQueue } from "./queue.service";

export const QueueEvent = events<{
  getQueue: void;
  /** Leads to the payment of what it is the member's turn to pay, else to the product. */
  itemTapAction: { model: QueueModel };
}>("QueueEvent");

export const QueueState = record("QueueState", {
  queue: value<Loaded<readonly QueueModel[]>>(waiting),
  /** The product whose payment is being prepared. */
  selectedQueue: value<number | null>(null),
});
export type QueueState = RecordOf<typeof QueueState>;

/** The products for which a member waits, or has to pay now. */
export class QueueBloc extends Bloc<EventOf<typeof QueueEvent>, QueueState> {
  protected readonly handlers = this.define({
    getQueue: latest((_, work) => load(this, "queue", getQueue(work.signal), work)),
    itemTapAction: droppable(async ({ model }, { emit }) => {
      const { productId, name, imagePath } = model;
      // Each way from here needs the id, so a tap on an entry without one does nothing.
      if (productId === null) return;
      if (!isTurnToPay(model)) return openProductFromCard({ productId, name, imageUrl: imagePath });
      emit(this.state.copyWith({ selectedQueue: productId }));
      try {
        // The `await` keeps the `finally` below from clearing the selection before the preparation
        // has ended.
        await (model.isTopup === 1 ? payTheRest(model, productId) : checkOut(productId));
      } finally {
        emit(this.state.copyWith({ selectedQueue: null }));
      }
    }),
  });

  constructor() {
    super(QueueState());
  }
}

/**
 * Code 2 is "toPay" in `queueTurn.ts`. Any other code, or null, makes a tap open the product.
 */
export const isTurnToPay = ({ paymentStatus }: QueueModel) => paymentStatus === 2;

/**
 * Returns the promise of `add`, so that the tap's handler can wait for the checkout's bloc.
 */
const checkOut = (productId: number) =>
  read(CheckoutBloc).add(
    CheckoutEvent.getDetailCheckout({ productId, productVariantId: null, qty: 1, isChoiceOpen: false }),
  );

/** The first buyer has paid the price; when he also bids most, he owes what his bid is above it. */
async function payTheRest({ amountBid, price }: QueueModel, productId: number) {
  // A bid of 1500000 on a price of 1000000 leaves 500000 to pay. If either is null, or the
  // difference is zero or less, a message appears and no payment begins.
  const total = amountBid === null || price === null ? null : amountBid - price;
  if (total === null || total <= 0) {
    const message = "Tidak ada sisa yang perlu kamu bayar untuk barang ini.";
    return void showMessageSheet({ title: "Tikung Barang", message, align: "center" });
  }
  // Taken before the request, so that leaving the page while it runs is noticed.
  const left = untilLeft();
  try {
    const { user, paymentMethod, latestPaymentMethod } = await getCheckoutTopup(productId, left);
    // The response may still arrive after the member has left; a payment must not open over
    // another page then.
    if (left.aborted) return;
    beginPayment({
      kind: "bid",
      totals: { goods: total, delivery: 0, woodPacking: 0, insurance: 0, total },
      goodsCount: 1,
      user,
      paymentMethods: paymentMethod,
      latestPaymentMethod,
      // Orders with the same `total` that the member sees, even if the queue is loaded again
      // meanwhile.
      order: (payment) => checkoutTopup(productId, total, payment),
    });
  } catch (error) {
    // Leaving aborts the request, which can itself end in an error. That is no failure to show.
    if (left.aborted) return;
    logError("payTheRest", error);
    showFailure(error);
  }
}
