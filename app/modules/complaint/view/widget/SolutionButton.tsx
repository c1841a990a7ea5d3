import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { Button } from "@/ui/Button";
import { openAcceptComplaint, openApproveSolution } from "../../complaintActions";
import { acceptableSolution, pendingSolution, solutions } from "../../complaintSolution";
import { openChangeSolution } from "../../openChangeSolution";

/** Stands under the last change of what the buyer wants: he can change it again, and the seller can agree. */
export function SolutionButton({ order, isOwn }: { order: TransactionModel; isOwn: boolean }) {
  const isReduction = pendingSolution(order) === solutions.priceReduction;
  if (!isOwn && isReduction && acceptableSolution(order) === null) return null;
  const label = isOwn ? "Ganti Solusi" : isReduction ? "Selesaikan Komplain" : "Terima Solusi";
  const open = isOwn ? openChangeSolution : isReduction ? openAcceptComplaint : openApproveSolution;
  return (
    <div className="pt-16 pb-4">
      <Button
        label={label}
        fullWidth
        height={28}
        variant={isOwn ? "filled" : "outlined"}
        enabled={order.recomplainApprovedAt === null}
        onPress={() => void open(order)}
      />
    </div>
  );
}
