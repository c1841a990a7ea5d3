/*
 * Shows finished orders in two tabs, each with its own `RatingHistoryBloc`: one for purchases, one
 * for sales. `PendingRatingView` creates both blocs and owns the tab index, while `RatedOrders`
 * draws the list of one bloc and turns pulls, scrolling and new ratings into events. The bloc's
 * role also tells the cards which side the member is on.
 */
import { useState } from "react";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { PagedListView } from "@/ui/lists/PagedListView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { NoRatings } from "../RatingList";
import { ProductRatingEvent, RatingHistoryBloc } from "../ratingHistory.bloc";
import { PendingRatingCard } from "./widget/PendingRatingCard";

/** The member's finished orders, as a buyer and as a seller, with the ratings that the member has given. */
export default function PendingRatingView() {
  // A `RatingHistoryBloc` asks for its first page in its constructor, so creating both here loads
  // the second tab before it is opened.
  const bought = usePageBloc(() => new RatingHistoryBloc("buyer"));
  const sold = usePageBloc(() => new RatingHistoryBloc("store"));
  const [index, setIndex] = useState(0);
  // The labels have to stay in the order of `[bought, sold]` below, since `index` picks from both.
  const tabs = { labels: ["Pembeli", "Penjual"], index, onChange: setIndex };
  return (
    <>
      <AppTopBar title="Rating" bottom={<TabBar {...tabs} />} />
      <TabPages {...tabs}>
        {[bought, sold].map((bloc) => (
          <RatedOrders key={bloc.role} bloc={bloc} />
        ))}
      </TabPages>
    </>
  );
}

function RatedOrders({ bloc }: { bloc: RatingHistoryBloc }) {
  const [orders] = useBloc(bloc, (state) => state.listRating);
  // Repeats the event that the constructor adds, so a pull loads the list afresh. After a rating
  // the card triggers `renew` instead, which keeps the scroll position.
  const refresh = () => bloc.add(ProductRatingEvent.getProductRatingList());
  return (
    <PullToRefresh onRefresh={refresh}>
      <div className="h-8" />
      <PagedListView
        of={orders}
        keyOf={({ id }) => id}
        refresh={refresh}
        loadMore={() => bloc.add(ProductRatingEvent.loadMore())}
        skeleton={(count) => <Skeleton preset="cardList" count={count} cardHeight={136} gap={12} gapAbove={false} />}
        empty={<NoRatings />}
      >
        {(order) => (
          <PendingRatingCard
            order={order}
            isBuyer={bloc.role === "buyer"}
            onRated={() => void bloc.add(ProductRatingEvent.renew())}
          />
        )}
      </PagedListView>
    </PullToRefresh>
  );
}
