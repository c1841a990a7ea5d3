import { AppTopBar } from "@/ui/AppTopBar";
import { TransactionList } from "../TransactionList";

/** What the member's store has sold, as a page of its own. */
export default function SaleTransactionPage() {
  return (
    <>
      <AppTopBar title="Penjualan" />
      <TransactionList isPurchase={false} />
    </>
  );
}
