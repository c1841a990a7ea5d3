import { read } from "@/core/blocs";
import { goToNamedRoute, pushUnlessOnTop } from "@/core/navigator";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "./orderList.bloc";
import type { TransactionStatusType } from "./orderStatus";
import { TransactionTabsBloc, TransactionTabsEvent, transactionTabs } from "./transactionTabs.bloc";

/** Closes all open pages and shows all purchases on the main screen. */
export const openPurchases = () => openTab("Pembelian", "all");

/** Closes all open pages and shows the unpaid purchases on the main screen. */
export const openUnpaidPurchases = () => openTab("Pembelian", "waitPayment");

/** Prepares the main screen to show all purchases when the member returns to it. The pages above it stay open. */
export const choosePurchases = () => chooseTab("Pembelian", "all");

/** Closes all open pages and shows all sales on the main screen. */
export const openSales = () => openTab("Penjualan", "all");

/** Opens the page with the list of purchases, with this filter. If it is on top already, only the filter changes. */
export function openPurchaseList(status: TransactionStatusType) {
  read(PurchaseListBloc).add(OrderListEvent.setSelectedStatus({ status }));
  pushUnlessOnTop("purchase-transaction");
}
export function openSaleList(status: TransactionStatusType) {
  read(SaleListBloc).add(OrderListEvent.setSelectedStatus({ status }));
  pushUnlessOnTop("sale-transaction");
}

type Tab = (typeof transactionTabs)[number];

function openTab(tab: Tab, status: TransactionStatusType) {
  chooseTab(tab, status);
  goToNamedRoute("navigation");
}

function chooseTab(tab: Tab, status: TransactionStatusType) {
  read(tab === "Pembelian" ? PurchaseListBloc : SaleListBloc).add(OrderListEvent.setSelectedStatus({ status }));
  const index = transactionTabs.indexOf(tab);
  read(TransactionTabsBloc).add(TransactionTabsEvent.setTabIndexTransaction({ index }));
  switchTab(tabIndex("transaksi"));
}
