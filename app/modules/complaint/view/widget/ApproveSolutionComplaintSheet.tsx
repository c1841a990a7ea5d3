/*
 * Shows the buyer's reason, quantity and solution inside an `ActionSheet`, and adds
 * `approveSolutionComplaint` once the seller confirms. The order goes into the event as `seen`,
 * the same object that the rows display.
 */
import { useState } from "react";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { ComplaintActionEvent } from "../../complaintAction.bloc";
import { ComplaintTermsRow } from "./AcceptComplaintSheet";
import { ActionSheet } from "./ActionSheet";
import { WishRows } from "./WishRows";

/** Asks a seller to agree to the buyer's solution, before the goods come back. */
export function ApproveSolutionComplaintSheet({ order }: { order: TransactionModel }) {
  // Starts unticked in every case, unlike in `AcceptComplaintSheet`, where a refund needs no
  // agreement. The checkbox below is the only thing that changes it, so "yes" stays disabled until
  // then.
  const [agreedToTerms, setAgreedToTerms] = useState(false);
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
          <WishRows order={order} />
        </div>
      </section>
      <ComplaintTermsRow value={agreedToTerms} onChange={setAgreedToTerms} />
    </ActionSheet>
  );
}
