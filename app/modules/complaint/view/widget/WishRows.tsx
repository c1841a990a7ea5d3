import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { wishedSolutionText } from "../../complaintSolution";

/** What the buyer asked for last: the reason, the number of pieces and, unless it is hidden, the solution. */
export function WishRows({ order, hidesSolution = false }: { order: TransactionModel; hidesSolution?: boolean }) {
  const { fundReason, fundReasonChange, complainQty, complainQtyChange } = order;
  return (
    <>
      <LabelValueRow layout="column" label="Alasan Komplain" value={fundReasonChange ?? fundReason ?? "-"} />
      <LabelValueRow layout="column" label="Jumlah" value={complainQtyChange ?? complainQty ?? "-"} />
      {!hidesSolution && <LabelValueRow layout="column" label="Solusi" value={wishedSolutionText(order)} />}
    </>
  );
}
