import { AppTopBar } from "@/ui/AppTopBar";
import { TransactionList } from "../TransactionList";

/** What the member has bought, as a page of its own. */
export default function PurchaseTransactionPage() {
  return (
    <>
      <AppTopBar title="Pembelian" />
      <TransactionList isPurchase />
    </>
  );
}
