import { useEffect } from "react";
import { useBloc } from "@/core/useBloc";
import { PurchaseStatusShortcuts, SaleStatusShortcuts } from "@/modules/transaction/StatusShortcuts";
import { AppTopBar } from "@/ui/AppTopBar";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { useRenewal } from "@/ui/useRenewal";
import { NeedsResponseSummary } from "../NeedsResponseSummary";
import { NotificationBloc, NotificationEvent } from "../notification.bloc";

/** How much waits for the member in every corner of the marketplace. */
export default function NotificationPage() {
  const [, bloc] = useBloc(NotificationBloc, () => null);
  const count = () => void bloc.add(NotificationEvent.getNotificationCount());
  useEffect(count, [bloc]);
  useRenewal(count);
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
