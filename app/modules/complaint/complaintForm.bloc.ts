import { orFindOut } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, submit, there, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { statusOf } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder } from "../transaction/transaction.service";
import type { ComplaintTypeModel } from "./complaint.model";
import { type ComplaintFiling, getComplaintTypes, submitComplaint } from "./complaint.service";
import { tellComplaintChanged } from "./complaintAction.bloc";

export const ComplaintFormEvent = events<{ started: void; submitComplaint: ComplaintFiling }>("ComplaintFormEvent");

/** What a form about an order needs to know first. */
export interface ComplaintSubject {
  readonly order: TransactionModel;
  /** What can be wrong, while the parcel is on its way; later what the buyer can want. */
  readonly types: readonly ComplaintTypeModel[];
}

export const ComplaintFormState = record("ComplaintFormState", {
  subject: value<Loaded<ComplaintSubject>>(waiting),
  submitting: value<Loaded<string> | null>(null),
});
export type ComplaintFormState = RecordOf<typeof ComplaintFormState>;

/** Files a complaint, or changes what its buyer wants. Each open form has its own. */
export class ComplaintFormBloc extends Bloc<EventOf<typeof ComplaintFormEvent>, ComplaintFormState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "subject", this.#prepare(work.signal), work)),
    submitComplaint: droppable((filing, work) => {
      const isThere = async () => {
        const { complainAction, complainActionChange, fundReason, fundReasonChange } = await this.#getOrder();
        const isLast = (complainActionChange ?? complainAction) === filing.solution;
        return isLast && (fundReasonChange ?? fundReason) === filing.reason ? "Komplain berhasil diajukan." : undefined;
      };
      const request = orFindOut(submitComplaint(this.orderId, filing), isThere);
      return submit(this, "submitting", request, work).finally(() => tellComplaintChanged(this.orderId));
    }),
  });

  /** A form that goes on after its member has signed in again knows its order already. */
  constructor(
    readonly orderId: number,
    known?: ComplaintSubject,
  ) {
    super(ComplaintFormState(known && { subject: there(known) }));
    if (!known) this.add(ComplaintFormEvent.started());
  }

  #getOrder(signal?: AbortSignal) {
    return getOrder({ id: this.orderId, isPurchase: true }, signal);
  }
  async #prepare(signal: AbortSignal): Promise<ComplaintSubject> {
    const order = await this.#getOrder(signal);
    const types = await getComplaintTypes(statusOf(order) === "onDelivery" ? "delivery" : "solution", signal);
    return { order, types };
  }
}
