import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { delay } from "@/core/clock";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { Invoice } from "@/modules/payment/openPaymentPage";
import { getDetailOrder } from "./payment.service";
import type { PaymentDetailModel } from "./paymentDetail.model";

export const PaymentDetailEvent = events<{ getDetailPayment: void }>("PaymentDetailEvent");

export const PaymentDetailState = record("PaymentDetailState", {
  detailOrder: value<Loaded<PaymentDetailModel>>(waiting),
});
export type PaymentDetailState = RecordOf<typeof PaymentDetailState>;

/**
 * Loads one invoice and the status of its payment. Each page has its own bloc, so that no page shows the account number
 * of another order.
 */
export class PaymentDetailBloc extends Bloc<EventOf<typeof PaymentDetailEvent>, PaymentDetailState> {
  protected readonly handlers = this.define({
    // a newer event doesn't cancel the running request: otherwise, a page that asks every few seconds might never get a
    // response over a slow connection
    getDetailPayment: droppable((_, work) => {
      const { id, type } = this.invoice;
      // the bank needs a moment until it knows a new order, or its payment
      const detail = delay(1000).then(() => getDetailOrder(id, type, work.signal));
      return load(this, "detailOrder", detail, work);
    }),
  });

  constructor(private readonly invoice: Pick<Invoice, "id" | "type">) {
    super(PaymentDetailState());
    this.add(PaymentDetailEvent.getDetailPayment());
  }
}
