import { useEffect } from "react";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { PurchaseStatusShortcuts, SaleStatusShortcuts } from "@/modules/transaction/StatusShortcuts";
import { AppTopBar } from "@/ui/AppTopBar";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { NeedsResponseSummary } from "../NeedsResponseSummary";
import { NotificationBloc, NotificationEvent } from "../notification.bloc";

/** How much waits for the member in every corner of the marketplace. */
export default function NotificationPage() {
  const page = usePage();
  const [, bloc] = useBloc(NotificationBloc, () => null);
  useEffect(() => {
    const count = () => void bloc.add(NotificationEvent.getNotificationCount());
    count();
    return page.onUncover(count);
  }, [page, bloc]);
  return (
    <>
      <AppTopBar title="Notifikasi" />
      <PullToRefresh onRefresh={() => bloc.add(NotificationEvent.getNotificationCount())}>
        <div className="flex flex-col gap-28 py-16">
          <NeedsResponseSummary />
          <SaleStatusShortcuts title="Penjualan" />
          <PurchaseStatusShortcuts />
        </div>
      </PullToRefresh>
    </>
  );
}
