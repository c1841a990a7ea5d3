import { read } from "@/core/blocs";
import { goToNamedRoute } from "@/core/navigator";
import { switchTab } from "../navigation/navigation.bloc";
import { tabIndex } from "../navigation/navigation.model";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "./orderList.bloc";
import { TransactionTabsBloc, TransactionTabsEvent, transactionTabs } from "./transactionTabs.bloc";

/** Leads to what the member has bought, in place of everything that is open. */
export function openPurchases() {
  read(PurchaseListBloc).add(OrderListEvent.setSelectedStatus({ status: "all" }));
  openList("Pembelian");
}

/** The same for who wants to know whether his money has arrived. */
export function openUnpaidPurchases() {
  read(PurchaseListBloc).add(OrderListEvent.setSelectedStatus({ status: "waitPayment" }));
  openList("Pembelian");
}

/** Leads to what his store has sold. */
export function openSales() {
  read(SaleListBloc).add(OrderListEvent.setSelectedStatus({ status: "all" }));
  openList("Penjualan");
}

function openList(tab: (typeof transactionTabs)[number]) {
  const index = transactionTabs.indexOf(tab);
  read(TransactionTabsBloc).add(TransactionTabsEvent.setTabIndexTransaction({ index }));
  switchTab(tabIndex("transaksi"));
  goToNamedRoute("navigation");
}
