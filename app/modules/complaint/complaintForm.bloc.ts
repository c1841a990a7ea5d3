import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, submit, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { SendingOnce } from "@/core/sendingOnce";
import { hasSameWords } from "@/ui/format/texts";
import { statusOf } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder } from "../transaction/transaction.service";
import type { ComplaintTypeModel } from "./complaint.model";
import { type ComplaintFiling, getComplaintTypes, submitComplaint } from "./complaint.service";
import { isSameWish, tellComplaintChanged } from "./complaintAction.bloc";
import { isAboutDelivery, pendingSolution } from "./complaintSolution";

export const ComplaintFormEvent = events<{
  started: void;
  submitComplaint: { filing: ComplaintFiling };
}>("ComplaintFormEvent");

/** What a form about an order needs to know first. */
export interface ComplaintSubject {
  readonly order: TransactionModel;
  /** What can be wrong while the parcel is on its way, later what the buyer can want; both for one that never came. */
  readonly types: readonly ComplaintTypeModel[];
}

export const ComplaintFormState = record("ComplaintFormState", {
  subject: value<Loaded<ComplaintSubject>>(waiting),
  submitting: value<Loaded<string> | null>(null),
});
export type ComplaintFormState = RecordOf<typeof ComplaintFormState>;

/** Files a complaint, or changes what its buyer wants. Each open form has its own. */
export class ComplaintFormBloc extends Bloc<EventOf<typeof ComplaintFormEvent>, ComplaintFormState> {
  /** Who has to sign in again in the middle of it goes on where he was. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "subject", this.#prepare(work.signal), work)),
    submitComplaint: droppable(({ filing }, work) =>
      submit(this, "submitting", this.#file(filing), work, () => tellComplaintChanged(this.orderId)),
    ),
  });

  readonly #filing = new SendingOnce<string>();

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
      // the same reason may have been given for another amount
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
