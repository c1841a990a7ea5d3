import { isAccountItem, isCertifiedOrder, statusOf } from "../transaction/orderStatus";
import { type AutomaticEnd, orderDateText } from "../transaction/orderTimes";
import type { TrackedParcel } from "../transaction/trackedParcels";
import type { TransactionModel } from "../transaction/transaction.model";
import type { ComplaintChargeModel } from "./complaint.model";
import { acceptableSolution, effectiveComplainAction, solutionName, solutions } from "./complaintSolution";
import { complaintReturnStatusLabel, hasTradingData, returnStepOf } from "./returnStatus";

/** A complaint as the page of its order sums it up, for one side. */
export interface OrderComplaint {
  readonly solution: string | null;
  /** Whether it tells how the money is divided. */
  readonly hasShares: boolean;
  /** Where the goods go back to, and by what. */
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

/** What is up to whoever looks at the order, or what he can follow. */
export type ComplaintStep =
  | "payFine"
  | "inputReceipt"
  | "returnAccount"
  | "returnItem"
  | "finish"
  /** Other goods are on their way to the buyer, or there. */
  | "confirmReplacement"
  /** A parcel that can be followed. */
  | Exclude<TrackedParcel, "main">;

/** Nothing for a parcel that never came: the staff looks for it. */
export function orderComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint | null {
  const solution = effectiveComplainAction(order);
  if (solutionName(solution) === null || (solution === solutions.exchange && !isCertifiedOrder(order))) return null;
  const summary = (isCertifiedOrder(order) ? certifiedComplaint : ordinaryComplaint)(order, charge, isPurchase);
  if (statusOf(order) === "complained") return summary;
  // wherever it stood when it was settled, nobody waits for anything any more
  const status = summary.isDone && summary.status !== unanswered ? summary.status : "Selesai";
  return { ...summary, end: null, status, isDone: true, step: null };
}

/** The fine tells of the return, once there is one. */
function ordinaryComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint {
  const solution = effectiveComplainAction(order);
  const isRefund = solution === solutions.fullRefund;
  const isAgreed = order.recomplainApprovedAt !== null;
  const isReturning = isRefund && isAgreed;
  // a lower price that is agreed to has ended the complaint, and is told of only where it was not the first wish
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
    // the seller gives the money back, and the buyer agrees to all else
    const isOwnTurn = isPurchase ? acceptable !== solutions.fullRefund : acceptable === solutions.fullRefund;
    if (isOwnTurn) return acceptable ? "finish" : null;
  }
  if (isPurchase && isActiveReceipt === 1 && isConsistent && !receiptNumber) {
    if (!isGame) return "inputReceipt";
    return hasTradingData(order) ? "returnAccount" : "returnItem";
  }
  return !isPurchase && !hasPaid && (isActivePayment !== 1 || isFinePending(charge)) ? "payFine" : null;
}

/** Certified stores have the course of a complaint inside the order. */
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
    // a complaint without a status has only begun, and for a lower price nothing goes back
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
  // at its end, too, the order may still wait for the buyer's word
  if (step === "replacing" || step === "replaced" || step === "ended") return isReplaced ? "confirmReplacement" : null;
  if (isReplaced) return "replacement";
  if (summary.complainReturn?.receiptNumber) return "return";
  return step === "toReturn" ? "inputReceipt" : null;
}

const unanswered = "Menunggu Konfirmasi Seller";
const noParcel: ReturnedParcel = { address: null, receiver: null, courierName: null, receiptNumber: null };

/** The goods may come back. */
export const isFinePaid = (charge: ComplaintChargeModel) =>
  charge.isActivePayment === 1 && paymentStateOf(charge) === "paid";
const isFinePending = (charge: ComplaintChargeModel) => paymentStateOf(charge) === "pending";
const paymentStateOf = ({ paymentStatus }: ComplaintChargeModel) => paymentStatus?.toLowerCase();
