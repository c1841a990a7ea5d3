import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { isAccountItem, isCertifiedOrder, statusOf } from "@/modules/transaction/orderStatus";
import { type AutomaticEnd, orderDateText } from "@/modules/transaction/orderTimes";
import type { TrackedParcel } from "@/modules/transaction/trackedParcels";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { acceptableSolution, effectiveComplainAction, solutionName, solutions } from "./complaintSolution";
import { complaintReturnStatusLabel, hasTradingData, returnStepOf } from "./returnStatus";

/** The summary of a complaint, as the buyer or the seller sees it. */
export interface OrderComplaint {
  readonly solution: string | null;
  /** Whether the summary shows how the money is divided. */
  readonly hasShares: boolean;
  /** The details of the parcel that goes back, such as its address and courier. */
  readonly returned: ReturnedParcel | null;
  readonly end: AutomaticEnd | null;
  readonly status: string;
  readonly isDone: boolean;
  readonly step: ComplaintStep | null;
}
interface ReturnedParcel {
  readonly address: string | null;
  readonly receiver: string | null;
  readonly courierName: string | null;
  readonly receiptNumber: string | null;
}

/** The viewer's next step, or the parcel that they can track. */
export type ComplaintStep =
  | "payFine"
  | "inputReceipt"
  | "returnAccount"
  | "returnItem"
  | "finish"
  /** The replacement is on its way to the buyer, or has arrived. */
  | "confirmReplacement"
  /** A parcel that can be tracked. */
  | Exclude<TrackedParcel, "main">;

/**
 * Summarises the complaint about an order. Returns null for a problem with the delivery, which the staff settles, and
 * for an exchange with an ordinary store.
 */
export function orderComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint | null {
  const solution = effectiveComplainAction(order);
  if (solutionName(solution) === null || (solution === solutions.exchange && !isCertifiedOrder(order))) return null;
  const summary = (isCertifiedOrder(order) ? certifiedComplaint : ordinaryComplaint)(order, charge, isPurchase);
  if (statusOf(order) === "complained") return summary;
  // once the complaint is settled, nothing is left to do, whatever its last status was
  const status = summary.isDone && summary.status !== unanswered ? summary.status : "Selesai";
  return { ...summary, end: null, status, isDone: true, step: null };
}

/** Summarises a complaint about an ordinary store. The fine also contains the status of the return. */
function ordinaryComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint {
  const solution = effectiveComplainAction(order);
  const isRefund = solution === solutions.fullRefund;
  const isAgreed = order.recomplainApprovedAt !== null;
  const isReturning = isRefund && isAgreed;
  // an accepted price reduction has ended the complaint. It is shown only if it replaced the buyer's first request
  const tellsPrice = !isRefund && (!isAgreed || order.complainActionChange === solutions.priceReduction);
  const viewed = { isPurchase, type: charge?.type, hasTradingData: hasTradingData(order) };
  const step = returnStepOf(charge);
  return {
    solution: isRefund || tellsPrice ? solutionName(solution) : null,
    hasShares: isReturning || tellsPrice,
    returned: isReturning && !isAccountItem(order) ? (charge ?? noParcel) : null,
    end:
      isReturning && charge?.expire
        ? { label: step === "returned" ? "Selesai Otomatis" : "Batal Otomatis", time: charge.expire }
        : null,
    status: charge && isRefund ? complaintReturnStatusLabel(charge.status, viewed) : unanswered,
    isDone: step === "ended",
    step: charge && ordinaryStep(order, charge, isPurchase),
  };
}

function ordinaryStep(
  order: TransactionModel,
  charge: ComplaintChargeModel,
  isPurchase: boolean,
): ComplaintStep | null {
  const { isActivePayment, paymentPaidAt, isActiveReceipt, receiptNumber, type } = charge;
  const step = returnStepOf(charge);
  const isGame = type === "account_item";
  const isPaid = isFinePaid(charge);
  const hasPaid = paymentStateOf(charge) === "paid";
  const isConsistent = hasPaid || paymentPaidAt === null;
  const isBack = step === "returned" || step === "ended";
  if (isActivePayment === 1 && isConsistent && receiptNumber && !isBack) return "charge";

  if (isPaid && step === "returned" && (isGame || receiptNumber)) {
    const acceptable = acceptableSolution(order);
    // the seller confirms a refund, and the buyer confirms any other solution
    const isOwnTurn = isPurchase ? acceptable !== solutions.fullRefund : acceptable === solutions.fullRefund;
    if (isOwnTurn) return acceptable ? "finish" : null;
  }
  if (isPurchase && isActiveReceipt === 1 && isConsistent && !receiptNumber) {
    if (!isGame) return "inputReceipt";
    return hasTradingData(order) ? "returnAccount" : "returnItem";
  }
  return !isPurchase && !hasPaid && (isActivePayment !== 1 || isFinePending(charge)) ? "payFine" : null;
}

/** Summarises a complaint about a certified store. The order itself contains the course of the complaint. */
function certifiedComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint {
  const { complainOfficialStore: summary, autoFinishAt, autoCancelAt } = order;
  const solution = effectiveComplainAction(order);
  const status = summary?.status ?? null;
  const time = orderDateText(autoFinishAt ?? autoCancelAt, "shortTime");
  return {
    solution: solutionName(solution),
    hasShares: solution !== solutions.exchange,
    returned: summary?.complainReturn ?? noParcel,
    end: time === null ? null : { label: autoFinishAt ? "Selesai Otomatis" : "Batal Otomatis", time },
    // a complaint without a status has not been answered yet, and with a price reduction nothing goes back
    status:
      status === null || solution === solutions.priceReduction
        ? unanswered
        : complaintReturnStatusLabel(status, { isPurchase }),
    isDone: returnStepOf(summary) === "ended",
    step: certifiedStep(order, charge, isPurchase),
  };
}

function certifiedStep(
  { complainOfficialStore: summary }: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): ComplaintStep | null {
  if (!summary) return null;
  if (!isPurchase) return charge && isFinePending(charge) ? "payFine" : null;
  const step = returnStepOf(summary);
  const isReplaced = !!summary.replacement?.receiptNumber;
  if (step === "toReplace") return null;
  // even after the last step, the buyer may still have to confirm
  if (step === "replacing" || step === "replaced" || step === "ended") return isReplaced ? "confirmReplacement" : null;
  if (isReplaced) return "replacement";
  if (summary.complainReturn?.receiptNumber) return "return";
  return step === "toReturn" ? "inputReceipt" : null;
}

const unanswered = "Menunggu Konfirmasi Seller";
const noParcel: ReturnedParcel = { address: null, receiver: null, courierName: null, receiptNumber: null };

/** Whether the seller has paid the fine, so that the goods may be sent back. */
export const isFinePaid = (charge: ComplaintChargeModel) =>
  charge.isActivePayment === 1 && paymentStateOf(charge) === "paid";
const isFinePending = (charge: ComplaintChargeModel) => paymentStateOf(charge) === "pending";
const paymentStateOf = ({ paymentStatus }: ComplaintChargeModel) => paymentStatus?.toLowerCase();
