import { effectiveComplainAction, solutions } from "@/modules/complaint/complaintSolution";
import { showAccountCredentials } from "@/modules/transaction/AccountCredentialsSheet";
import { statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import type { ShownOrder } from "@/modules/transaction/useOrderForm";
import { Button } from "@/ui/buttons/Button";
import { SideStatusCard } from "@/ui/content/SideStatusCard";

/** The button that shows the login data of a sold game account, only for members who are allowed to see the data. */
export function AccountSection({ shown }: { shown: ShownOrder }) {
  const { key, order } = shown;
  const hasAccount = !!order.productOrders?.[0]?.tradingData.length;
  if (!hasAccount || !(statusOf(order) === "delivered" || isOwner(order, key.isPurchase))) return null;
  return (
    <div className="flex flex-col gap-12 px-16 pb-16">
      <Button label="Lihat Akun" variant="outlined" onPress={() => showAccountCredentials(shown)} />
      {key.isPurchase && (
        <SideStatusCard type="warning">
          Harap mengganti data akun yang telah diberikan oleh penjual. Segera amankan dan alihkan kepemilikan akun kamu.
        </SideStatusCard>
      )}
    </div>
  );
}

/**
 * Whether the member owns the account of a completed order: the seller after a full refund, otherwise the buyer. The
 * owner may not have read the login data yet, since orders also complete automatically.
 */
function isOwner(order: TransactionModel, isBuyer: boolean): boolean {
  const isGivenBack = effectiveComplainAction(order) === solutions.fullRefund && order.totalReturnBuyer !== 0;
  return statusOf(order) === "complete" && isBuyer !== isGivenBack;
}
