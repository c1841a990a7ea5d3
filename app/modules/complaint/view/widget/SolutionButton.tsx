import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { Button } from "@/ui/buttons/Button";
import { openAcceptComplaint, openApproveSolution } from "../../complaintActions";
import { acceptableSolution, pendingSolution, solutions, wishedSolutionText } from "../../complaintSolution";
import { openChangeSolution } from "../../openChangeSolution";

interface SolutionButtonProps {
  order: TransactionModel;
  isOwn: boolean;
  /** Smaller inside the bubble of a message. */
  height?: number;
}

/** The button below the buyer's solution: the buyer can change the solution, and the seller can accept it. */
export function SolutionButton({ order, isOwn, height = 40 }: SolutionButtonProps) {
  const isReduction = pendingSolution(order) === solutions.priceReduction;
  if (!isOwn && isReduction && acceptableSolution(order) === null) return null;
  const label = isOwn ? "Ganti Solusi" : isReduction ? "Selesaikan Komplain" : "Terima Solusi";
  const open = isOwn ? openChangeSolution : isReduction ? openAcceptComplaint : openApproveSolution;
  return (
    <>
      {/* read from the order, because the buyer can write anything in the chat */}
      {!isOwn && <p className="pb-8 font-medium text-12 leading-135">Solusi: {wishedSolutionText(order)}</p>}
      <Button
        label={label}
        height={height}
        variant={isOwn ? "filled" : "outlined"}
        enabled={order.recomplainApprovedAt === null}
        onPress={() => void open(order)}
      />
    </>
  );
}
