/*
 * Shows a button that opens the account data of a delivered order and, for a purchase, a warning
 * to replace that data. In another status it renders nothing.
 */
import { Button } from "@/ui/Button";
import { SideStatusCard } from "@/ui/SideStatusCard";
import type { OrderBloc } from "../../order.bloc";
import { statusOf } from "../../orderStatus";
import type { TransactionModel } from "../../transaction.model";
import { showAccountCredentials } from "./AccountCredentialsSheet";

/** The game account that has changed hands. */
export function AccountSection({ bloc, order }: { bloc: OrderBloc; order: TransactionModel }) {
  // Looks at the first product alone. Null or empty `productOrders`, or a product with an empty
  // `tradingData`, counts as no account.
  const hasAccount = !!order.productOrders?.[0]?.tradingData.length;
  if (!hasAccount || statusOf(order) !== "delivered") return null;
  return (
    <div className="flex flex-col gap-12 px-16 pb-16">
      <Button label="Lihat Akun" variant="outlined" fullWidth onPress={() => showAccountCredentials(bloc)} />
      {bloc.key.isPurchase && (
        <SideStatusCard type="warning">
          Harap mengganti data akun yang telah diberikan oleh penjual. Segera amankan dan alihkan kepemilikan akun kamu.
        </SideStatusCard>
      )}
    </div>
  );
}
