import { UserFacingError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { type Loaded, submit } from "@/core/loaded";
import { announceNews } from "@/core/news";
import { type RecordOf, record, value } from "@/core/record";
import { SendingOnce } from "@/core/sendingOnce";
import type { AdditionalDataModel } from "../product/product.model";
import { statusOf } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder, type OrderKey } from "../transaction/transaction.service";
import {
  approveSolutionComplaint,
  cancelComplaint,
  complaintAdminHelp,
  completeComplaint,
  confirmReplacementComplaint,
  getComplaintCharge,
  inputReceipt,
} from "./complaint.service";
import { returnStepOf } from "./returnStatus";

export const ComplaintActionEvent = events<{
  complaintAdminHelp: void;
  /** The seller agrees to what he has seen of the order. */
  approveSolutionComplaint: { seen: TransactionModel };
  /** The buyer gives up what he has seen: a refund that has just been agreed to must not go with it. */
  cancelComplaint: { seen: TransactionModel };
  completeComplaint: { seen: TransactionModel };
  /** By the number of the complaint itself. */
  confirmReplacementComplaint: { id: number };
  /** A game's account or item goes back; an item without data. */
  confirmReturnAccountItem: { chargeId: number; listData: readonly AdditionalDataModel[] };
}>("ComplaintActionEvent");

export const ComplaintActionState = record("ComplaintActionState", { acting: value<Loaded<string> | null>(null) });
export type ComplaintActionState = RecordOf<typeof ComplaintActionState>;

/** One step in the complaint about one order. Each sheet that asks for it has its own, and money moves but once. */
export class ComplaintActionBloc extends Bloc<EventOf<typeof ComplaintActionEvent>, ComplaintActionState> {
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
      // a sheet of its own follows, and says that it is done
      const request = () => inputReceipt({ id, isCertified: false, fields }).then(() => "");
      const isDone = async () => {
        const step = returnStepOf(await getComplaintCharge(this.key.id));
        return step !== null && step !== "fined" && step !== "toReturn";
      };
      return this.#act(request, "", isDone, work);
    }, action),
  });

  readonly #sending = new SendingOnce<string>();

  constructor(readonly key: OrderKey) {
    super(ComplaintActionState());
  }

  /** Nobody settles a complaint that the other side has changed while he read it. */
  async #unlessChanged(seen: TransactionModel, settle: (id: number) => Promise<string>): Promise<string> {
    if (!isSameWish(seen, await getOrder(this.key))) {
      throw new UserFacingError("Komplain ini baru saja berubah. Kembali dan cek lagi ya.");
    }
    return settle(this.key.id);
  }

  /** Waits for the server's word, looks for a lost one, and has every open page show what has become of it. */
  async #act(
    request: () => Promise<string>,
    done: string,
    isDone: (order: TransactionModel) => boolean | Promise<boolean>,
    work: Work<ComplaintActionState>,
  ) {
    const findOut = async () => ((await isDone(await getOrder(this.key))) ? done : undefined);
    const answer = this.#sending.send(request, findOut).then((confirmation) => confirmation || done);
    await submit(this, "acting", answer, work, () => tellComplaintChanged(this.key.id));
  }
}
const action = { group: "action" };
/** What the buyer wants and what he would get for it are as they were, and so is the seller's yes. */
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
  "payloaProductComplaint",
  "recomplainApprovedAt",
  "totalReturnSeller",
] as const;

const isOver = (order: TransactionModel) => statusOf(order) === "complete";

/** The pages of the complaint and of its order renew themselves. */
export function tellComplaintChanged(id: number) {
  for (const about of ["complaint", "order"] as const) announceNews({ about, id });
}
