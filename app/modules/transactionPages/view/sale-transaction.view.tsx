import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TransactionList } from "../TransactionList";

/** The list of the member's sales on a page of its own, outside the main screen. */
export default function SaleTransactionPage() {
  return (
    <>
      <AppTopBar title="Penjualan" />
      <TransactionList isPurchase={false} />
    </>
  );
}
