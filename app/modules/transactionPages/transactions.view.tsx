import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { useIsLocked } from "@/modules/store/SellersOnly";
import { TransactionTabsBloc, TransactionTabsEvent, transactionTabs } from "@/modules/transaction/transactionTabs.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { TransactionList } from "./TransactionList";

/** The last tab of the main screen: the member's sales and purchases. */
export default function TransactionsTabPage() {
  const [chosen, bloc] = useBloc(TransactionTabsBloc, (state) => state.defaultTabTransaction);
  const first = useHasStore() ? "Penjualan" : "Pembelian";
  const index = chosen ?? transactionTabs.indexOf(first);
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

/**
 * Whether the member has an open store. While the profile is still unknown, the answer is no, since most members only
 * buy.
 */
function useHasStore(): boolean {
  const [isKnown] = useBloc(ProfileBloc, ({ user }) => !!valueIn(user));
  const isLocked = useIsLocked();
  return isKnown && !isLocked;
}
