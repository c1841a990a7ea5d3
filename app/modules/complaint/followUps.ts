import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { acceptableSolution, effectiveComplainAction, pendingSolution, solutions } from "./complaintSolution";
import type { ComplaintFacts } from "./complaintTalk";
import { returnStepOf } from "./returnStatus";

/** The actions in the menu of a complaint, in the order in which they are offered. */
export const followUpLabels = {
  help: "Bantuan Admin",
  finish: "Selesaikan Komplain",
  change: "Ubah Solusi",
  approve: "Terima Solusi",
  cancel: "Batalkan Komplain",
} as const;
export type FollowUp = keyof typeof followUpLabels;

export function followUpsOf({ order, charge }: Pick<ComplaintFacts, "order" | "charge">, isBuyer: boolean) {
  const { complainAction: action, complainActionChange: change, recomplainApprovedAt } = order;
  const isOpen = recomplainApprovedAt === null;
  const { fullRefund, priceReduction } = solutions;
  const isReduction = (action === priceReduction && change !== fullRefund) || change === priceReduction;
  const isReturned = action === fullRefund && returnStepOf(charge) === "returned";
  const step = returnStepOf(order.complainOfficialStore);
  // once the goods are on their way back, cancelling could cost the buyer both goods and money
  const hasGoods = step === null || step === "toReturn";
  const offered: Readonly<Record<FollowUp, boolean>> = {
    help: true,
    finish: !isBuyer && (isReduction || isReturned) && canFinishComplaint(order, charge),
    change: isBuyer && isOpen,
    approve:
      !isBuyer &&
      isOpen &&
      pendingSolution(order) !== priceReduction &&
      (action === fullRefund || change === fullRefund),
    cancel: isBuyer && action !== fullRefund && charge?.isActivePayment !== 1 && hasGoods,
  };
  return (Object.keys(followUpLabels) as FollowUp[]).filter((name) => offered[name]);
}

/**
 * Whether there is a solution that the seller can accept: one of the conditions for "Selesaikan Komplain". For a
 * refund, the seller must also have paid the fine, and the buyer must have entered the receipt number of the returned
 * parcel.
 */
function canFinishComplaint(order: ComplaintFacts["order"], charge: ComplaintChargeModel | null): boolean {
  if (acceptableSolution(order) === null) return false;
  if (effectiveComplainAction(order) !== solutions.fullRefund) return true;
  return !!charge?.paymentPaidAt && !!charge.receiptNumber;
}
