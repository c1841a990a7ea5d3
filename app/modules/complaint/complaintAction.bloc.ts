import { UserFacingError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { IdempotentSender } from "@/core/idempotentSender";
import type { Loaded } from "@/core/loaded";
import { announceNews } from "@/core/news";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import { getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder, type OrderKey } from "@/modules/transaction/transaction.service";
import { submit } from "@/ui/forms/submit";
import {
  approveSolutionComplaint,
  cancelComplaint,
  complaintAdminHelp,
  completeComplaint,
  confirmReplacementComplaint,
  inputReceipt,
} from "./complaint.service";
import { returnStepOf } from "./returnStatus";

export const ComplaintActionEvent = events<{
  complaintAdminHelp: void;
  /** The seller accepts the solution. `seen` is the order as the seller has seen it. */
  approveSolutionComplaint: { seen: TransactionModel };
  /**
   * The buyer cancels the complaint. `seen` is the order as the buyer has seen it: the buyer must not lose a refund
   * that the seller has just agreed to.
   */
  cancelComplaint: { seen: TransactionModel };
  completeComplaint: { seen: TransactionModel };
  /** `id` is the id of the complaint, not of the order. */
  confirmReplacementComplaint: { id: number };
  /** The buyer returns a game's account or item. `listData` is the account's login data, and empty for an item. */
  confirmReturnAccountItem: { chargeId: number; listData: readonly AdditionalDataModel[] };
}>("ComplaintActionEvent");

export const ComplaintActionState = record("ComplaintActionState", { acting: value<Loaded<string> | null>(null) });
export type ComplaintActionState = RecordOf<typeof ComplaintActionState>;

/**
 * The actions on the complaint about one order. Each sheet has its own bloc, which runs only one action at a time,
 * because some actions move money.
 */
export class ComplaintActionBloc extends Bloc<EventOf<typeof ComplaintActionEvent>, ComplaintActionState> {
  /** After an expired session, the sheet still knows its attempt without a response, and can confirm it. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    complaintAdminHelp: droppable((_, work) => {
      const request = () => complaintAdminHelp(this.key.id);
      return this.#act(request, "Permintaan bantuan admin berhasil dikirim.", ({ helpAdmin }) => helpAdmin === 1, work);
    }, action),
    approveSolutionComplaint: droppable(({ seen }, work) => {
      const request = () => this.#unlessChanged(seen, approveSolutionComplaint);
      return this.#act(request, "Solusi berhasil disetujui.", (order) => order.recomplainApprovedAt !== null, work);
    }, action),
    cancelComplaint: droppable(({ seen }, work) => {
      const request = () => this.#unlessChanged(seen, cancelComplaint);
      return this.#act(request, "Komplain berhasil dibatalkan.", isOver, work);
    }, action),
    completeComplaint: droppable(({ seen }, work) => {
      const request = () => this.#unlessChanged(seen, completeComplaint);
      return this.#act(request, "Komplain berhasil diselesaikan.", isOver, work);
    }, action),
    confirmReplacementComplaint: droppable(({ id }, work) => {
      return this.#act(() => confirmReplacementComplaint(id), "Komplain berhasil diselesaikan.", isOver, work);
    }, action),
    confirmReturnAccountItem: droppable(({ chargeId: id, listData }, work) => {
      const fields = Object.fromEntries(listData.map(({ key, value }) => [`trading_data[${key}]`, value ?? ""]));
      // no message here: `tellReturned` confirms the return
      const request = () => inputReceipt({ id, isCertified: false, fields }).then(() => "");
      const isDone = async () => {
        const step = returnStepOf(await getComplaintCharge(this.key.id));
        return step !== null && step !== "fined" && step !== "toReturn";
      };
      return this.#act(request, "", isDone, work, listData);
    }, action),
  });

  readonly #sending = new IdempotentSender<string>();

  constructor(readonly key: OrderKey) {
    super(ComplaintActionState());
  }

  /** Refuses the action if the requested solution or the seller's agreement has changed since the member saw them. */
  async #unlessChanged(seen: TransactionModel, settle: (id: number) => Promise<string>): Promise<string> {
    // stops if the session ends: otherwise, the action could be sent for another member, who has signed in
    if (!isSameWish(seen, await getOrder(this.key, sessionSignal()))) {
      throw new UserFacingError("Komplain ini baru saja berubah. Kembali dan cek lagi ya.");
    }
    return settle(this.key.id);
  }

  /**
   * Waits for the server's confirmation. If there is no response, checks whether the action was done. Afterwards,
   * reloads the open pages of the complaint and of its order. Pass the `contents` if the member can correct them between
   * two tries.
   */
  async #act(
    request: () => Promise<string>,
    done: string,
    isDone: (order: TransactionModel) => boolean | Promise<boolean>,
    work: Work<ComplaintActionState>,
    contents?: unknown,
  ) {
    const findOut = async () => ((await isDone(await getOrder(this.key))) ? done : undefined);
    const answer = this.#sending.send(request, findOut, contents).then((confirmation) => confirmation || done);
    await submit(this, "acting", answer, work, () => tellComplaintChanged(this.key.id));
  }
}
const action = { group: "action" };
/**
 * Whether the requested solution, its reason and amounts, and the seller's agreement are the same in both records of the
 * order.
 */
export const isSameWish = (one: TransactionModel, other: TransactionModel) =>
  equal(
    wishFields.map((field) => one[field]),
    wishFields.map((field) => other[field]),
  );
const wishFields = [
  "complainAction",
  "complainActionChange",
  "complainQty",
  "complainQtyChange",
  "fund",
  "fundChange",
  "fundReason",
  "fundReasonChange",
  "payloaProductComplaint",
  "recomplainApprovedAt",
  "totalReturnSeller",
] as const;

const isOver = (order: TransactionModel) => statusOf(order) === "complete";

/** Reloads the open pages of the complaint and of its order. */
export function tellComplaintChanged(id: number) {
  for (const about of ["complaint", "order"] as const) announceNews({ about, id });
}
