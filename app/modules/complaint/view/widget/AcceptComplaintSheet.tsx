/*
 * Turns the result of `acceptedMoney` into a price breakdown and hands it to `ActionSheet`, which
 * adds the `completeComplaint` event when the seller confirms. The sheet only formats amounts and
 * does no arithmetic itself. The agreement state decides whether the confirm button is enabled.
 * The row with the terms is exported because `ApproveSolutionComplaintSheet` needs the same
 * agreement.
 */
import { type ReactNode, useState } from "react";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { InfoTip } from "@/ui/buttons/InfoTip";
import { DividerLine } from "@/ui/content/DividerLine";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { formatRupiah } from "@/ui/format/numbers";
import { TermsLink } from "@/ui/forms/terms";
import { acceptedMoney } from "../../acceptedMoney";
import { ComplaintActionEvent } from "../../complaintAction.bloc";
import { ActionSheet } from "./ActionSheet";

/**
 * Shows a seller what they will receive if they accept. For a price reduction, they also have to agree to the terms.
 */
export function AcceptComplaintSheet({ order, isRefund }: { order: TransactionModel; isRefund: boolean }) {
  // A refund starts as agreed, because its sheet has no checkbox and the button would otherwise
  // stay disabled. A price reduction starts at false and waits for the tick. The prop is read only
  // on the first render, so a later change of `isRefund` wouldn't reset this.
  const [agreedToTerms, setAgreedToTerms] = useState(isRefund);
  // The goods come first in the list, then the deductions. Their labels serve as React keys, so no
  // two of these entries may share a label.
  const { goods, deductions, total, otherCosts, received } = acceptedMoney(order, { isRefund });
  return (
    <ActionSheet
      of={{ id: orderNumber(order), isPurchase: false }}
      event={ComplaintActionEvent.completeComplaint({ seen: order })}
      title="Konfirmasi terima komplain"
      no="Kembali"
      yes="Konfirmasi"
      enabled={agreedToTerms}
    >
      <dl className="flex flex-col gap-8 pt-8">
        {[goods, ...deductions].map(({ label, amount, isBonus }) => (
          <Row key={label} label={label} color={isBonus ? "text-done" : ""}>
            {isBonus && "+"}
            {formatRupiah(amount)}
          </Row>
        ))}
        <DividerLine />
        <Row label="Total">{formatRupiah(total)}</Row>
        <Row
          label={
            <InfoTip
              mode="tooltip"
              title="Biaya Lainnya"
              text="Biaya Lainnya merupakan biaya pengiriman barang yang ditanggungkan sesuai sistem dan biaya packing kayu (bila ada)"
            />
          }
        >
          {formatRupiah(otherCosts)}
        </Row>
        <DividerLine />
        <div className="font-semibold">
          <Row label="Dana Diterima">{formatRupiah(received)}</Row>
        </div>
      </dl>
      {!isRefund && <ComplaintTermsRow value={agreedToTerms} onChange={setAgreedToTerms} />}
    </ActionSheet>
  );
}

interface RowProps {
  /**
   * A node and not just a string, because the row for other costs puts an `InfoTip` here.
   */
  label: ReactNode;
  color?: string;
  children: ReactNode;
}
const Row = ({ label, color = "", children }: RowProps) => (
  <div className="flex items-center justify-between gap-12">
    <dt>{label}</dt>
    <dd className={`shrink-0 ${color}`}>{children}</dd>
  </div>
);

/**
 * Keeps no state: the sheet that shows it owns the value and uses it to enable its button.
 */
export const ComplaintTermsRow = (box: { value: boolean; onChange: (agrees: boolean) => void }) => (
  <CheckboxRow {...box}>
    Saya setuju dengan <TermsLink chapter="komplain">Syarat & Ketentuan</TermsLink> yang berlaku.
  </CheckboxRow>
);
