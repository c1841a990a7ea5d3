/*
 * Shows the member's sales and purchases as two tabs, with the chosen tab kept in
 * `TransactionTabsBloc` so that other code can switch it too.
 */
import { useBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { AppTopBar } from "@/ui/AppTopBar";
import { TabBar, TabPages } from "@/ui/tabs";
import { TransactionList } from "./TransactionList";
import { TransactionTabsBloc, TransactionTabsEvent, transactionTabs } from "./transactionTabs.bloc";

/** The last tab of the main screen: what the member sells, and what he buys. */
export default function TransactionsTabPage() {
  const [index, bloc] = useBloc(TransactionTabsBloc, (state) => state.defaultTabTransaction);
  // The bar and the pages get the same props, so they can't disagree about the tab. The order of
  // `transactionTabs` has to match the pages below: index 0 is "Penjualan", the list with
  // `isPurchase={false}`.
  const tabs = {
    labels: transactionTabs,
    index,
    onChange: (tab: number) => void bloc.add(TransactionTabsEvent.setTabIndexTransaction({ index: tab })),
  };
  return (
    <>
      <AppTopBar
        title="Transaksi"
        showBack={false}
        actions={<HeaderShortcuts set="cart" />}
        bottom={<TabBar {...tabs} />}
      />
      <TabPages {...tabs}>
        {[<TransactionList key="sales" isPurchase={false} />, <TransactionList key="purchases" isPurchase />]}
      </TabPages>
    </>
  );
}
