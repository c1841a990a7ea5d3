/*
 * Shows complained orders in two tabs, one list for each side of the trade. The chosen index lives
 * in this page's state and starts at the seller's tab, and each list gets a bloc of its own.
 */
import { useState } from "react";
import { usePageBloc } from "@/core/useBloc";
import { ComplainedOrdersBloc } from "@/modules/transaction/orderList.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { EmptyState } from "@/ui/loading/EmptyState";
import { OrderList } from "../TransactionList";

/** The orders with an open complaint: first those that the member has sold, then those that the member has bought. */
export default function ComplaintCenterView() {
  const [index, setIndex] = useState(0);
  // The labels match the two lists below by position: index 0 is the list with `isPurchase` false.
  // Changing one order means changing the other.
  const tabs = { labels: ["Penjual", "Pembeli"], index, onChange: setIndex };
  return (
    <>
      <AppTopBar title="Pusat Komplain" />
      <TabBar {...tabs} />
      <TabPages {...tabs}>
        <ComplaintList isPurchase={false} />
        <ComplaintList isPurchase />
      </TabPages>
    </>
  );
}

function ComplaintList({ isPurchase }: { isPurchase: boolean }) {
  const bloc = usePageBloc(() => new ComplainedOrdersBloc(isPurchase));
  return (
    <>
      <div className="h-8" />
      <OrderList bloc={bloc} empty={<EmptyState picture="image/empty_transaction.svg" noun="komplain" bottomSpace />} />
    </>
  );
}
