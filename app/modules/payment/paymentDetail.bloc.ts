import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { delay } from "@/core/clock";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { Invoice } from "./openPaymentPage";
import { getDetailOrder } from "./payment.service";
import type { PaymentDetailModel } from "./paymentDetail.model";

export const PaymentDetailEvent = events<{ getDetailPayment: void }>("PaymentDetailEvent");

export const PaymentDetailState = record("PaymentDetailState", {
  detailOrder: value<Loaded<PaymentDetailModel>>(waiting),
});
export type PaymentDetailState = RecordOf<typeof PaymentDetailState>;

/** How one invoice is paid, and whether it has been. Each page has its own, so none shows another order's number. */
export class PaymentDetailBloc extends Bloc<EventOf<typeof PaymentDetailEvent>, PaymentDetailState> {
  protected readonly handlers = this.define({
    // who asks again gets the answer that is on its way: to end it for a newer one would leave slow lines without any
    getDetailPayment: droppable((_, work) => {
      const { id, type } = this.invoice;
      // the bank needs a moment before it knows of an order, and of its money
      const detail = delay(1000).then(() => getDetailOrder(id, type, work.signal));
      return load(this, "detailOrder", detail, work);
    }),
  });

  constructor(private readonly invoice: Pick<Invoice, "id" | "type">) {
    super(PaymentDetailState());
    this.add(PaymentDetailEvent.getDetailPayment());
  }
}
