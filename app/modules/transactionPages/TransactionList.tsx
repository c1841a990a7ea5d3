/*
 * Shows a member's purchases or sales under a filter by status, and offers the list alone for
 * blocs that need no filter. The chips send the chosen status to the bloc, and the list reads its
 * orders from that same bloc. Opening the list, pulling it down, scrolling on and renewal are all
 * events to the bloc, so the components hold no orders themselves.
 */
import { type ReactElement, useEffect, useRef } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import { SellersOnly } from "@/modules/store/SellersOnly";
import {
  type ComplainedOrdersBloc,
  nameOf,
  OrderListEvent,
  PurchaseListBloc,
  SaleListBloc,
  selectedStatus,
  type UnpaidOrdersBloc,
} from "@/modules/transaction/orderList.bloc";
import { orderStatusLabel, purchaseStatuses, saleStatuses } from "@/modules/transaction/orderStatus";
import { autoChangeTimes } from "@/modules/transaction/orderTimes";
import { FilterChips } from "@/ui/buttons/FilterChips";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { MembersOnly } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { hasCard, TransactionListItem } from "./view/widget/TransactionListItem";

interface TransactionListProps {
  /** Whether to list the member's purchases. Otherwise, the sales are listed. */
  isPurchase: boolean;
}

/** The list of the member's purchases or sales, with a filter by status. */
export function TransactionList({ isPurchase }: TransactionListProps) {
  // The chips and the list must share this one bloc, or a chosen status wouldn't reach the orders
  // shown.
  const [status, bloc] = useBloc(isPurchase ? PurchaseListBloc : SaleListBloc, selectedStatus);
  const statuses = isPurchase ? purchaseStatuses : saleStatuses;
  const list = (
    <>
      <FilterChips
        choices={statuses.map((value) => ({ value, label: orderStatusLabel(value).label }))}
        selected={status}
        onSelect={(status) => bloc.add(OrderListEvent.setSelectedStatus({ status }))}
      />
      <OrderList bloc={bloc} empty={<EmptyTransactionView />} />
    </>
  );
  // Creating `list` beforehand starts nothing: `OrderList` mounts, and sends its first event, only
  // when the guards render their children. Sales need both guards, purchases only the outer one.
  return <MembersOnly>{isPurchase ? list : <SellersOnly>{list}</SellersOnly>}</MembersOnly>;
}

interface OrderListProps {
  /**
   * These blocs take the same `OrderListEvent`s and tell by `isPurchase` whose side the cards
   * show. Another bloc has to offer both, along with `orders` in its state.
   */
  bloc: PurchaseListBloc | SaleListBloc | ComplainedOrdersBloc | UnpaidOrdersBloc;
  empty: ReactElement;
}

/** A list of orders, without the filter above it. */
export function OrderList({ bloc, empty }: OrderListProps) {
  const [orders] = useBloc(bloc, (state) => state.orders);
  // Shared by the pull gesture and the effect that scrolls to the top, so both act on the same
  // element.
  const scroller = useRef<HTMLDivElement>(null);
  const refresh = () => bloc.add(OrderListEvent.refresh());

  // orders may have changed while the list was closed, and with them the counts on the badges
  useEffect(() => {
    // Sent on mounting and again if another bloc is passed in, not on other renders.
    bloc.add(OrderListEvent.started());
    refreshBadgeCounts();
  }, [bloc]);
  // Unlike `refresh`, which answers the member's own gesture, this answers a renewal and brings
  // the badge counts up to date as well.
  const catchUp = () => {
    bloc.add(OrderListEvent.catchUp());
    refreshBadgeCounts();
  };
  // Gathers the times of all loaded orders into one flat list. While no orders are there, `times`
  // is undefined and only the topics in `about` are given.
  useRenewal(catchUp, { about: ["order", "orderChat"], times: valueIn(orders)?.flatMap(autoChangeTimes) });
  // scrolls to the top when a filter is chosen
  useEffect(() => void (orders.query && scroller.current?.scrollTo(0, 0)), [orders.query]);

  return (
    <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
      <PagedListView
        of={orders}
        keyOf={nameOf}
        refresh={refresh}
        loadMore={() => bloc.add(OrderListEvent.loadMore())}
        skeleton={(count) => <Skeleton preset="cardList" count={count} cardHeight={160} gap={12} gapAbove={false} />}
        empty={empty}
        filter={hasCard}
      >
        {(order) => <TransactionListItem order={order} isPurchase={bloc.isPurchase} />}
      </PagedListView>
    </PullToRefresh>
  );
}

/**
 * The message speaks of the applied filter, so this suits a list that stands under one. A list
 * without a filter passes its own `empty`.
 */
export const EmptyTransactionView = () => (
  <EmptyState
    picture="image/empty_transaction.svg"
    title="Belum Ada Transaksi"
    message="Belum ada transaksi pada filter yang diterapkan."
    bottomSpace
  />
);
