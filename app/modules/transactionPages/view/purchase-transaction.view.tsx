import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TransactionList } from "../TransactionList";

/** The list of the member's purchases on a page of its own, outside the main screen. */
export default function PurchaseTransactionPage() {
  return (
    <>
      <AppTopBar title="Pembelian" />
      <TransactionList isPurchase />
    </>
  );
}
