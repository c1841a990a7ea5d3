import { read } from "@/core/blocs";
import { goToNamedRoute, pushUnlessOnTop } from "@/core/navigator";
import { switchTab } from "../navigation/navigation.bloc";
import { tabIndex } from "../navigation/navigation.model";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "./orderList.bloc";
import type { TransactionStatusType } from "./orderStatus";
import { TransactionTabsBloc, TransactionTabsEvent, transactionTabs } from "./transactionTabs.bloc";

/** Leads to what the member has bought, in place of everything that is open. */
export const openPurchases = () => openTab("Pembelian", "all");

/** The same for who wants to know whether his money has arrived. */
export const openUnpaidPurchases = () => openTab("Pembelian", "waitPayment");

/** The main screen shows all purchases as soon as it is seen again. Nothing that lies above it goes. */
export const choosePurchases = () => chooseTab("Pembelian", "all");

/** Leads to what his store has sold. */
export const openSales = () => openTab("Penjualan", "all");

/** Opens the orders of one status as a page of their own, above what is open. One that is on top turns to them. */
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
