import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { Button } from "@/ui/Button";
import { openAcceptComplaint, openApproveSolution } from "../../complaintActions";
import { acceptableSolution, pendingSolution, solutions, wishedSolutionText } from "../../complaintSolution";
import { openChangeSolution } from "../../openChangeSolution";

interface SolutionButtonProps {
  order: TransactionModel;
  isOwn: boolean;
  /** In a bubble it is small. */
  height?: number;
}

/** Stands by what the buyer wants: he can change it, and the seller can agree. */
export function SolutionButton({ order, isOwn, height = 40 }: SolutionButtonProps) {
  const isReduction = pendingSolution(order) === solutions.priceReduction;
  if (!isOwn && isReduction && acceptableSolution(order) === null) return null;
  const label = isOwn ? "Ganti Solusi" : isReduction ? "Selesaikan Komplain" : "Terima Solusi";
  const open = isOwn ? openChangeSolution : isReduction ? openAcceptComplaint : openApproveSolution;
  return (
    <>
      {/* what the marketplace knows, for in the talk a buyer can write whatever he likes */}
      {!isOwn && <p className="pb-8 font-medium text-12 leading-135">Solusi: {wishedSolutionText(order)}</p>}
      <Button
        label={label}
        fullWidth
        height={height}
        variant={isOwn ? "filled" : "outlined"}
        enabled={order.recomplainApprovedAt === null}
        onPress={() => void open(order)}
      />
    </>
  );
}
