import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { formatRupiah } from "@/ui/format/numbers";

/** The solutions that a buyer can ask for, by the server's ids. Any other id is a problem with the delivery. */
export const solutions = { fullRefund: 1, priceReduction: 2, exchange: 8 } as const;

const names: Readonly<Record<number, string | undefined>> = {
  [solutions.fullRefund]: "Full Refund",
  [solutions.priceReduction]: "Pengurangan Harga",
  [solutions.exchange]: "Tukar Barang (Retur)",
};
/** Null for a problem with the delivery. */
export const solutionName = (solution: number | null): string | null => names[solution ?? 0] ?? null;

type Complained = Pick<TransactionModel, "complainAction" | "complainActionChange" | "recomplainApprovedAt">;

/** Whether the complaint began with a parcel that hadn't arrived. Valid only until the seller agrees to a solution. */
export const isAboutDelivery = ({ complainAction }: Complained) =>
  complainAction !== null && solutionName(complainAction) === null;

/** The solution that counts now: the agreed solution or, before the seller agrees, the buyer's last request. */
export const effectiveComplainAction = (order: Complained): number | null =>
  order.recomplainApprovedAt === null ? pendingSolution(order) : order.complainAction;

/** The solution that the buyer asked for last. */
export const pendingSolution = ({ complainAction, complainActionChange }: Complained) =>
  complainActionChange ?? complainAction;

/** The text for the solution that the buyer asked for last, with the amount of a price reduction. */
export function wishedSolutionText(order: TransactionModel): string {
  const solution = pendingSolution(order);
  const name = solutionName(solution) ?? "Full Refund";
  return solution === solutions.priceReduction ? `${name} ${formatRupiah(order.fundChange ?? order.fund)}` : name;
}

/** The solution that "Selesaikan Komplain" accepts; null if there is nothing to accept. */
export function acceptableSolution({ complainAction: first, complainActionChange: changed, ...order }: Complained) {
  const isAgreed = order.recomplainApprovedAt !== null;
  if (isAgreed && first === solutions.fullRefund) return first;
  if (isAgreed && first === solutions.priceReduction) return null;
  if (changed === null || changed === solutions.priceReduction) return changed ?? first;
  return isAgreed ? changed : null;
}
