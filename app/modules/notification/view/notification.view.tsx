/*
 * Gathers the member's counts on one page and has them loaded again when it opens, through
 * `useRenewal` and on a pull. The three sections read `NotificationBloc` themselves, so the counts
 * selected here serve only the two rows at the end.
 */
import ChatIcon from "icon:chats";
import ActivityIcon from "icon:clock-counter-clockwise";
import { useEffect } from "react";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { MenuRow } from "@/ui/content/MenuRow";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { useRenewal } from "@/ui/loading/useRenewal";
import { NotificationBloc, NotificationEvent } from "../notification.bloc";
import { PurchaseStatusShortcuts, SaleStatusShortcuts } from "../StatusShortcuts";
import { NeedsResponseSummary } from "./widget/NeedsResponseSummary";

/** Shows how many open tasks, current orders and new messages the member has. */
export default function NotificationPage() {
  const [counts, bloc] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  // `void` drops the promise, because an effect may return nothing but a cleanup function. The
  // pull gesture calls `bloc.add` directly instead, so that `PullToRefresh` receives the promise.
  const count = () => void bloc.add(NotificationEvent.getNotificationCount());
  // The bloc may already exist, for example because of a header, and hold older numbers. `count`
  // is a new function in each render, so it is left out of the dependencies; with it, each render
  // would start a load.
  useEffect(count, [bloc]);
  useRenewal(count);
  return (
    <>
      <AppTopBar title="Notifikasi" />
      <PullToRefresh onRefresh={() => bloc.add(NotificationEvent.getNotificationCount())}>
        <div className="flex flex-col gap-28 pt-8 pb-16">
          <NeedsResponseSummary />
          <SaleStatusShortcuts title="Penjualan" />
          <PurchaseStatusShortcuts />
          <div className="px-16">
            <MenuRow
              icon={ChatIcon}
              title="Obrolan"
              count={counts?.osChat}
              onPress={() => void pushNamedRoute("chat-certified-list")}
            />
            <MenuRow
              icon={ActivityIcon}
              title="Activities"
              count={counts?.activity}
              onPress={() => void pushNamedRoute("activity")}
            />
          </div>
        </div>
      </PullToRefresh>
    </>
  );
}
