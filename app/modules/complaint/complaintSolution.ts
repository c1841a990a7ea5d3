import { formatRupiah } from "@/ui/format/numbers";
import type { TransactionModel } from "../transaction/transaction.model";

/** What a buyer can want, by the numbers of the server. Any other number is what is wrong with a parcel on its way. */
export const solutions = { fullRefund: 1, priceReduction: 2, exchange: 8 } as const;

const names: Readonly<Record<number, string | undefined>> = {
  [solutions.fullRefund]: "Full Refund",
  [solutions.priceReduction]: "Pengurangan Harga",
  [solutions.exchange]: "Tukar Barang (Retur)",
};
/** Null for what is wrong with a parcel. */
export const solutionName = (solution: number | null): string | null => names[solution ?? 0] ?? null;

type Complained = Pick<TransactionModel, "complainAction" | "complainActionChange" | "recomplainApprovedAt">;

/** The buyer complains of a parcel that does not come. The staff looks for it, whatever he may want instead. */
export const isAboutDelivery = ({ complainAction }: Complained) =>
  complainAction !== null && solutionName(complainAction) === null;

/** The solution that counts now: what the buyer has changed his mind to, until the seller has agreed to something. */
export const effectiveComplainAction = (order: Complained): number | null =>
  order.recomplainApprovedAt === null ? pendingSolution(order) : order.complainAction;

/** What the buyer wanted last. */
export const pendingSolution = ({ complainAction, complainActionChange }: Complained) =>
  complainActionChange ?? complainAction;

/** The same in words, with the money where it is about money. */
export function wishedSolutionText(order: TransactionModel): string {
  const solution = pendingSolution(order);
  const name = solutionName(solution) ?? "Full Refund";
  return solution === solutions.priceReduction ? `${name} ${formatRupiah(order.fundChange ?? order.fund)}` : name;
}

/** What "Selesaikan Komplain" agrees to; null while there is nothing to agree to. */
export function acceptableSolution({ complainAction: first, complainActionChange: changed, ...order }: Complained) {
  const isAgreed = order.recomplainApprovedAt !== null;
  if (isAgreed && first === solutions.fullRefund) return first;
  if (isAgreed && first === solutions.priceReduction) return null;
  if (changed === null || changed === solutions.priceReduction) return changed ?? first;
  return isAgreed ? changed : null;
}
