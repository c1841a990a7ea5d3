/*
 * Shows two tabs of discussion threads to signed-in members, one for buying and one for selling.
 * The page holds the index of the open tab and gives the same props to the tab bar and the tab
 * pages. Each tab has a bloc of its own, which loads itself, and the tab only sends it events for
 * refreshing, renewing and loading more.
 */
import { useState } from "react";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TabBar, TabPages } from "@/ui/bars/tabs";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { MembersOnly } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { DiscussionCentreBloc, DiscussionCentreEvent } from "../discussionCentre.bloc";
import { DiscussionCentreRow } from "./widget/DiscussionCentreRow";

/** The threads that the member has started, and those about products that the member sells. */
export default function DiscussionCentrePage() {
  const [index, setIndex] = useState(0);
  // Index 0 is "Pembeli" and 1 is "Penjual". Only this position links a label to its tab, so the
  // elements below must keep the same order, buy before sell.
  const tabs = { labels: ["Pembeli", "Penjual"], index, onChange: setIndex };
  return (
    <>
      <AppTopBar title="Pusat Diskusi" bottom={<TabBar {...tabs} />} />
      <MembersOnly>
        <TabPages {...tabs}>
          {[<DiscussionCentreTab key="buy" side="buy" />, <DiscussionCentreTab key="sell" side="sell" />]}
        </TabPages>
      </MembersOnly>
    </>
  );
}

/**
 * The side goes into the bloc when it is created. Each tab has a fixed side and its own key, so it
 * never needs to change the side of an existing bloc.
 */
function DiscussionCentreTab({ side }: { side: "buy" | "sell" }) {
  const [discussions, bloc] = useBloc(
    usePageBloc(() => new DiscussionCentreBloc(side)),
    (state) => state.centerDiscussions,
  );
  // Pulling down and the list's own refresh share this full load. The renewal below sends a
  // different event, because a reload that the member didn't ask for should not move the list away
  // from what they are reading.
  const refresh = () => bloc.add(DiscussionCentreEvent.getCenterDiscussionData());
  useRenewal(() => bloc.add(DiscussionCentreEvent.renew()), { about: "discussion" });
  return (
    <PullToRefresh onRefresh={refresh}>
      <PagedListView
        of={discussions}
        keyOf={({ id }) => id}
        refresh={refresh}
        loadMore={() => bloc.add(DiscussionCentreEvent.loadMore())}
        skeleton={(count) => (
          <Skeleton preset="rows" count={2 * count} picture="size-32 rounded-full" endPicture="size-48 rounded-8" />
        )}
        empty={
          <EmptyState
            picture="image/empty_chat.svg"
            noun="diskusi"
            message="Semua diskusi yang berkaitan dengan kamu akan ditampilkan disini."
            bottomSpace
          />
        }
      >
        {(discussion) => <DiscussionCentreRow discussion={discussion} />}
      </PagedListView>
    </PullToRefresh>
  );
}
