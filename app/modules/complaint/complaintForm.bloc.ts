import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import { hasSameWords } from "@/ui/format/texts";
import { submit } from "@/ui/forms/submit";
import type { ComplaintTypeModel } from "./complaint.model";
import { type ComplaintFiling, getComplaintTypes, submitComplaint } from "./complaint.service";
import { isSameWish, tellComplaintChanged } from "./complaintAction.bloc";
import { isAboutDelivery, pendingSolution } from "./complaintSolution";

export const ComplaintFormEvent = events<{
  started: void;
  submitComplaint: { filing: ComplaintFiling };
}>("ComplaintFormEvent");

/** What a complaint form has to load first. */
export interface ComplaintSubject {
  readonly order: TransactionModel;
  /**
   * While the parcel is on its way, the possible problems. Later, the solutions that the buyer can ask for. Both for a
   * parcel that never came.
   */
  readonly types: readonly ComplaintTypeModel[];
}

export const ComplaintFormState = record("ComplaintFormState", {
  subject: value<Loaded<ComplaintSubject>>(waiting),
  submitting: value<Loaded<string> | null>(null),
});
export type ComplaintFormState = RecordOf<typeof ComplaintFormState>;

/** Files a complaint, or changes the solution that the buyer asks for. Each open form has its own bloc. */
export class ComplaintFormBloc extends Bloc<EventOf<typeof ComplaintFormEvent>, ComplaintFormState> {
  /** After an expired session, the same member signs in again and continues with the form. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "subject", this.#prepare(work.signal), work)),
    submitComplaint: droppable(({ filing }, work) =>
      submit(this, "submitting", this.#file(filing), work, () => tellComplaintChanged(this.orderId)),
    ),
  });

  readonly #filing = new IdempotentSender<string>();

  constructor(readonly orderId: number) {
    super(ComplaintFormState());
    this.add(ComplaintFormEvent.started());
  }

  #file(filing: ComplaintFiling): Promise<string> {
    const before = valueIn(this.state.subject)?.order;
    const isThere = async () => {
      const now = await this.#getOrder();
      const reason = now.fundReasonChange ?? now.fundReason ?? "";
      const isMeant = pendingSolution(now) === filing.solution && hasSameWords(reason, filing.reason);
      // the buyer may have given the same reason before, but for another amount
      return isMeant && before && !isSameWish(before, now) ? "Komplain berhasil diajukan." : undefined;
    };
    return this.#filing.send(() => submitComplaint(this.orderId, filing), isThere, filing);
  }

  #getOrder(signal?: AbortSignal) {
    return getOrder({ id: this.orderId, isPurchase: true }, signal);
  }
  async #prepare(signal: AbortSignal): Promise<ComplaintSubject> {
    const order = await this.#getOrder(signal);
    return { order, types: await getComplaintTypes(typesOf(order), signal) };
  }
}

function typesOf(order: TransactionModel) {
  if (statusOf(order) === "onDelivery") return "delivery";
  return isAboutDelivery(order) ? null : "solution";
}
