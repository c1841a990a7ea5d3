/*
 * Puts the pending solution into words; anything but an exchange or price reduction reads as a
 * full refund.
 */
import { formatRupiah } from "@/ui/format/numbers";
import type { TransactionModel } from "../transaction/transaction.model";
import { pendingSolution, solutions } from "./complaintSolution";

/** What the buyer wanted last, in words. */
export function wishedSolutionText(order: TransactionModel): string {
  // A changed amount replaces the first one, even if it is 0.
  const { fund, fundChange } = order;
  const solution = pendingSolution(order);
  if (solution === solutions.exchange) return "Tukar Barang (Retur)";
  return solution === solutions.priceReduction
    ? `Pengurangan Harga ${formatRupiah(fundChange ?? fund)}`
    : "Full Refund";
}
