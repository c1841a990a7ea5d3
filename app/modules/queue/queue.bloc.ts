import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, waiting } from "@/core/loaded";
import { logError } from "@/core/log";
import { leaveSignal } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { turnStatusOf } from "@/modules/bidding/paymentTurn";
import { noticeOfOrderedTurn, openUnpaidTurn } from "@/modules/bidding/unpaidTurn";
import { CheckoutBloc, CheckoutEvent } from "@/modules/checkout/checkout.bloc";
import { beginPayment } from "@/modules/payment/beginPayment";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import { showFailure } from "@/ui/popups/showFailure";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import type { QueueModel } from "./queue.model";
import { checkoutTopup, getCheckoutTopup, getQueue } from "./queue.service";

export const QueueEvent = events<{
  getQueue: void;
  /**
   * If it is the member's turn to pay, leads to the unpaid order, the checkout or the payment. Otherwise opens the page
   * of the product.
   */
  itemTapAction: { model: QueueModel };
}>("QueueEvent");

export const QueueState = record("QueueState", {
  queue: value<Loaded<readonly QueueModel[]>>(waiting),
  /** The id of the product whose payment is being prepared. */
  selectedQueue: value<number | null>(null),
});
export type QueueState = RecordOf<typeof QueueState>;

/** The products for which the member is among the three highest bidders, with the state of the member's turn to pay. */
export class QueueBloc extends Bloc<EventOf<typeof QueueEvent>, QueueState> {
  protected readonly handlers = this.define({
    getQueue: latest((_, work) => load(this, "queue", getQueue(work.signal), work)),
    itemTapAction: droppable(async ({ model }, { emit }) => {
      const { productId, name, imagePath } = model;
      if (productId === null) return;
      if (!isTurnToPay(model)) return openProductFromCard({ productId, name, imageUrl: imagePath });
      const left = leaveSignal();
      emit(this.state.copyWith({ selectedQueue: productId }));
      try {
        if (await openUnpaidTurn(productId, left)) return;
        if (!left.aborted) await (model.isTopup === 1 ? payTheRest(model, productId, left) : checkOut(productId));
      } catch (error) {
        if (left.aborted) return;
        logError("checkout of a turn", error);
        showFailure(error);
      } finally {
        emit(this.state.copyWith({ selectedQueue: null }));
        // if this page is still on top, no payment page has opened: the member's turn may have passed
        if (!left.aborted) this.add(QueueEvent.getQueue());
      }
    }),
  });

  constructor() {
    super(QueueState());
  }
}

export const isTurnToPay = (entry: QueueModel) => turnStatusOf(entry) === "toPay";

const checkOut = (productId: number) =>
  read(CheckoutBloc).add(
    CheckoutEvent.getDetailCheckout({ productId, productVariantId: null, qty: 1, isChoiceOpen: false }),
  );

/** Opens the payment for a first buyer who has also won the bidding: only the bid minus the paid price is due. */
async function payTheRest({ amountBid, price }: QueueModel, productId: number, left: AbortSignal) {
  if (amountBid === null || price === null) throw new TypeError("The server named no amount");
  const total = amountBid - price;
  if (total <= 0) {
    const message = "Tidak ada sisa yang perlu kamu bayar untuk barang ini.";
    return void showMessageSheet({ title: "Tikung Barang", message });
  }
  const { user, paymentMethod, latestPaymentMethod } = await getCheckoutTopup(productId, left);
  if (left.aborted) return;
  beginPayment({
    kind: "bid",
    totals: { goods: total, delivery: 0, woodPacking: 0, insurance: 0, total },
    goodsCount: 1,
    user,
    paymentMethods: paymentMethod,
    latestPaymentMethod,
    changes: (signal) => noticeOfOrderedTurn(productId, signal),
    order: (payment) => checkoutTopup(productId, total, payment),
  });
}
