/*
 * Draws the waiting page, whose tab index lives in `QueuePage` and steers both the tab bar and the
 * pages below it. The queue tab shows what `QueueBloc` holds and asks for it again by the same
 * event on opening, on a pull, on a retry and on renewal. The payment tab works on a bloc of its
 * own.
 */
import { useEffect, useState } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { queueTabs } from "@/modules/bidding/openQueue";
import { turnChangesAt } from "@/modules/bidding/paymentTurn";
import { UnpaidOrdersBloc } from "@/modules/transaction/orderList.bloc";
import { EmptyTransactionView, OrderList } from "@/modules/transactionPages/TransactionList";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { QueueBloc, QueueEvent } from "../queue.bloc";
import { QueueItemCard } from "./widget/QueueItemCard";

/** Two tabs: the products for which the member is among the three highest bidders, and the unpaid purchases. */
export default function QueuePage({ tab }: { tab: number }) {
  const page = usePage();
  // A `tab` other than 1 falls back to the first tab, so an unexpected number can't select a page
  // that doesn't exist.
  const [index, setIndex] = useState(tab === 1 ? 1 : 0);
  // Hands `queueTabs` this page's setter. The arrow returns what `to` returns, so React takes that
  // as the cleanup of the effect; braces around the body would lose it.
  useEffect(() => queueTabs.to(page, setIndex), [page]);
  const tabs = { labels: ["Antrian", "Pembayaran"], index, onChange: setIndex };
  return (
    <>
      <AppTopBar title="Menunggu" bottom={<TabBar {...tabs} />} />
      <TabPages {...tabs}>{[<Queue key="queue" />, <UnpaidPurchases key="payment" />]}</TabPages>
    </>
  );
}

function Queue() {
  const [queue, bloc] = useBloc(QueueBloc, (state) => state.queue);
  const refresh = () => bloc.add(QueueEvent.getQueue());
  // `void` drops the result of `add`, because React would take a returned value for the cleanup of
  // the effect.
  useEffect(() => void bloc.add(QueueEvent.getQueue()), [bloc]);
  // Collects the moments at which the entries' turns change. An entry without such a moment adds
  // nothing: three entries of which one has none give two times. Before the queue has a value,
  // `times` is undefined.
  useRenewal(refresh, { about: "bid", times: valueIn(queue)?.flatMap((entry) => turnChangesAt(entry) ?? []) });
  return (
    <PullToRefresh onRefresh={refresh}>
      <LoadedView
        of={queue}
        retry={refresh}
        skeleton={<Skeleton preset="cardList" count={4} cardHeight={180} gap={12} />}
      >
        {(entries) =>
          entries.length ? (
            <ul className="flex flex-col gap-12 px-16 pt-8 pb-12">
              {entries.map((entry, index) => (
                <li key={`${entry.productId} ${index}`}>
                  <QueueItemCard entry={entry} />
                </li>
              ))}
            </ul>
          ) : (
            <EmptyState
              picture="image/empty_transaction.svg"
              title="Belum Ada Antrean"
              message="Lakukan transaksi terlebih dahulu."
              bottomSpace
            />
          )
        }
      </LoadedView>
    </PullToRefresh>
  );
}

function UnpaidPurchases() {
  // The arrow leaves the creation to `usePageBloc`. A plain `new` here would construct another
  // bloc on each render.
  const bloc = usePageBloc(() => new UnpaidOrdersBloc());
  return (
    <>
      <div className="h-12" />
      <OrderList bloc={bloc} empty={<EmptyTransactionView />} />
    </>
  );
}
