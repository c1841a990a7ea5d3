import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { CheckoutTransactionModel } from "../checkout/checkout.model";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder } from "../transaction/transaction.service";
import type { ComplaintChargeModel } from "./complaint.model";
import { getComplaintCharge, getPaymentCharges } from "./complaint.service";

export const FinePaymentEvent = events<{
  getPaymentCharges: void;
}>("FinePaymentEvent");

export interface Fine {
  readonly order: TransactionModel;
  /** Null once there is nothing to pay. */
  readonly charge: ComplaintChargeModel | null;
  /** How it can be paid; null for a seller without an address to which his goods could come. */
  readonly paymentChargeData: CheckoutTransactionModel | null;
}

export const FinePaymentState = record("FinePaymentState", { fine: value<Loaded<Fine>>(waiting) });
export type FinePaymentState = RecordOf<typeof FinePaymentState>;

/** What a seller has to know before he pays the fine of one order's complaint. */
export class FinePaymentBloc extends Bloc<EventOf<typeof FinePaymentEvent>, FinePaymentState> {
  protected readonly handlers = this.define({
    getPaymentCharges: latest((_, work) => load(this, "fine", this.#getFine(work.signal), work)),
  });

  constructor(private readonly orderId: number) {
    super(FinePaymentState());
    this.add(FinePaymentEvent.getPaymentCharges());
  }

  async #getFine(signal: AbortSignal): Promise<Fine> {
    const [order, charge] = await Promise.all([
      getOrder({ id: this.orderId, isPurchase: false }, signal),
      getComplaintCharge(this.orderId, signal),
    ]);
    const isOpen = charge !== null && charge.paymentPaidAt === null;
    if (!isOpen) return { order, charge: null, paymentChargeData: null };
    return { order, charge, paymentChargeData: await getPaymentCharges(charge.id, signal) };
  }
}
