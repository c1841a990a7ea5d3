import { isCertifiedOrder } from "../transaction/orderStatus";
import { type AutomaticEnd, orderDateText } from "../transaction/orderTimes";
import type { TrackedParcel } from "../transaction/trackedParcels";
import type { TransactionModel } from "../transaction/transaction.model";
import type { ComplaintChargeModel } from "./complaint.model";
import { effectiveComplainAction, solutionCodes, solutions } from "./complaintSolution";
import { complaintReturnStatusLabel, hasTradingData } from "./returnStatus";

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
  const { complainAction: action } = order;
  const isSolution = action === solutions.fullRefund || action === solutions.priceReduction;
  if (isCertifiedOrder(order)) {
    return isSolution || action === solutions.exchange ? certifiedComplaint(order, charge, isPurchase) : null;
  }
  return isSolution ? ordinaryComplaint(order, charge, isPurchase) : null;
}

/** The fine tells of the return, once there is one. */
function ordinaryComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint {
  const code = solutionCodes(order).statusDetailSolutionCode;
  const isRefund = effectiveComplainAction(order) === solutions.fullRefund;
  const isReturning = order.complainAction === solutions.fullRefund && order.recomplainApprovedAt !== null;
  const isGame = order.type === "account_item";
  const viewed = { isPurchase, type: charge?.type, hasTradingData: hasTradingData(order) };
  return {
    solution: code ? solutionText(isRefund ? solutions.fullRefund : solutions.priceReduction) : null,
    hasShares: isReturning || (code !== 0 && !isRefund),
    returned: isReturning && !isGame ? (charge ?? noParcel) : null,
    end:
      isReturning && charge?.expire
        ? { label: charge.status === 13 ? "Selesai Otomatis" : "Batal Otomatis", time: charge.expire }
        : null,
    status: charge && isRefund ? complaintReturnStatusLabel(charge.status, viewed) : unanswered,
    isDone: charge?.status === 14,
    step: charge && ordinaryStep(order, charge, isPurchase),
  };
}

function ordinaryStep(
  order: TransactionModel,
  charge: ComplaintChargeModel,
  isPurchase: boolean,
): ComplaintStep | null {
  const { isActivePayment, paymentPaidAt, isActiveReceipt, receiptNumber, status, type } = charge;
  const isGame = type === "account_item";
  const isPaid = isFinePaid(charge);
  const isConsistent = isPaid || paymentPaidAt === null;
  if (isActivePayment === 1 && isConsistent && receiptNumber && (status ?? 0) < 13) return "charge";

  const { accepted, statusDetailSolutionCode } = solutionCodes(order);
  const isArrived = isPaid && status === 13 && (isGame || !!receiptNumber);
  const isFinishing = isPurchase
    ? statusDetailSolutionCode !== solutions.fullRefund
    : statusDetailSolutionCode === solutions.fullRefund;
  if (isArrived && isFinishing) return accepted ? "finish" : null;

  if (isPurchase && isActiveReceipt === 1 && isConsistent && !receiptNumber) {
    if (!isGame) return "inputReceipt";
    return hasTradingData(order) ? "returnAccount" : "returnItem";
  }
  return !isPurchase && (isActivePayment !== 1 || isFinePending(charge)) ? "payFine" : null;
}

/** Certified stores have the course of a complaint inside the order. */
function certifiedComplaint(
  order: TransactionModel,
  charge: ComplaintChargeModel | null,
  isPurchase: boolean,
): OrderComplaint {
  const { complainOfficialStore: summary, autoFinishAt, autoCancelAt } = order;
  const action = effectiveComplainAction(order);
  const status = summary?.status ?? null;
  const isReturning = action === solutions.fullRefund || action === solutions.exchange;
  const time = orderDateText(autoFinishAt ?? autoCancelAt, "shortTime");
  return {
    solution: solutionText(action),
    hasShares: action !== solutions.exchange,
    returned: summary?.complainReturn ?? noParcel,
    end: time === null ? null : { label: autoFinishAt ? "Selesai Otomatis" : "Batal Otomatis", time },
    // a complaint without a status has only begun
    status: status !== null && isReturning ? complaintReturnStatusLabel(status, { isPurchase }) : unanswered,
    isDone: status === 14 || status === 24,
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
  const status = summary.status ?? 0;
  const isReturned = !!summary.complainReturn?.receiptNumber;
  const isReplaced = !!summary.replacement?.receiptNumber;
  if (status < 21 && (isReturned || isReplaced)) return isReplaced ? "replacement" : "return";
  if (status > 21 && isReplaced) return "confirmReplacement";
  return status === 17 ? "inputReceipt" : null;
}

const solutionText = (action: number | null): string | null => solutionTexts[action ?? 0] ?? null;
const solutionTexts: Readonly<Record<number, string | undefined>> = {
  [solutions.fullRefund]: "Full Refund",
  [solutions.priceReduction]: "Pengurangan Harga",
  [solutions.exchange]: "Tukar Barang (Retur)",
};
const unanswered = "Menunggu Konfirmasi Seller";
const noParcel: ReturnedParcel = { address: null, receiver: null, courierName: null, receiptNumber: null };

/** The goods may come back. */
export const isFinePaid = ({ isActivePayment, paymentStatus }: ComplaintChargeModel) =>
  isActivePayment === 1 && paymentStatus?.toLowerCase() === "paid";
const isFinePending = ({ paymentStatus }: ComplaintChargeModel) => paymentStatus?.toLowerCase() === "pending";
