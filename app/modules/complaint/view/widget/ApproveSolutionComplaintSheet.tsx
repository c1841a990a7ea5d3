import { useState } from "react";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { LabelValueRow } from "@/ui/content/LabelValueRow";
import { ComplaintActionEvent } from "../../complaintAction.bloc";
import { wishedSolutionText } from "../../complaintSolution";
import { ComplaintTermsRow } from "./AcceptComplaintSheet";
import { ActionSheet } from "./ActionSheet";

/** Asks a seller to agree to the buyer's solution, before the goods come back. */
export function ApproveSolutionComplaintSheet({ order }: { order: TransactionModel }) {
  const [agreedToTerms, setAgreedToTerms] = useState(false);
  const { fundReason, fundReasonChange, complainQty, complainQtyChange } = order;
  return (
    <ActionSheet
      of={{ id: orderNumber(order), isPurchase: false }}
      event={ComplaintActionEvent.approveSolutionComplaint({ seen: order })}
      title="Konfirmasi"
      message="Apakah anda yakin akan menerima solusi tersebut ?"
      no="Batal"
      yes="Terima Solusi"
      enabled={agreedToTerms}
    >
      <section className="mt-8 rounded-8 border border-line">
        <h3 className="border-line border-b p-12 font-semibold">Solusi Yang Diajukan</h3>
        <div className="px-12 py-8">
          <LabelValueRow layout="column" label="Alasan Komplain" value={fundReasonChange ?? fundReason ?? "-"} />
          <LabelValueRow layout="column" label="Jumlah" value={complainQtyChange ?? complainQty ?? "-"} />
          <LabelValueRow layout="column" label="Solusi" value={wishedSolutionText(order)} />
        </div>
      </section>
      <ComplaintTermsRow value={agreedToTerms} onChange={setAgreedToTerms} />
    </ActionSheet>
  );
}
