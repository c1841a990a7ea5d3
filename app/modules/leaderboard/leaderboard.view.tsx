/*
 * Draws the leaderboard from one loaded value in three places: a podium for the first three
 * entries, numbered rows for the rest, and the member's own place fixed below the scrolling part.
 * Showing the page, pulling it down and retrying all add the same event to the bloc. One scroller
 * ref is shared by the pull gesture, the colours of the top bar and the automatic scroll to the
 * member's row, so all three must refer to the same element.
 */
import { type RefObject, useEffect, useRef } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { LeaderboardBloc, LeaderboardEvent } from "./leaderboard.bloc";
import type { LeaderboardDataModel, LeaderboardModel } from "./leaderboard.model";
import { LeaderboardPodium } from "./view/widget/LeaderboardPodium";
import { LeaderboardRow } from "./view/widget/LeaderboardRow";

/**
 * The hundred members who have traded most, as a tab of the main screen or as a page of its own. The ranking is
 * reloaded each time the page is shown.
 */
export default function LeaderboardPage() {
  // The page handle serves two purposes: its name hides the back button inside the main
  // navigation, and it reports when the page comes back into view.
  const tab = usePage();
  const [leaderboard, bloc] = useBloc(LeaderboardBloc, (state) => state.leaderboards);
  const scroller = useRef<HTMLDivElement>(null);
  // With a threshold of 0, the bar turns from transparent with white text to white with dark text
  // as soon as the content leaves the top.
  const isScrolled = useScrolledPast(scroller, 0);
  // Returns what `add` returns, unlike `rank` below, so that the pull gesture and the retry can
  // follow the reload.
  const refresh = () => bloc.add(LeaderboardEvent.getLeaderboards());
  useEffect(() => {
    const rank = () => void bloc.add(LeaderboardEvent.getLeaderboards());
    rank();
    // Mounting doesn't count on an uncover event, hence the direct call above. The return value of
    // `onUncover` serves as the cleanup of the effect, which ends the subscription on unmount.
    return tab.onUncover(rank);
  }, [tab, bloc]);
  // Read outside `LoadedView` because the podium and the member's own place lie outside it. Both
  // are simply left out while there is no value.
  const ranking = valueIn(leaderboard);
  const own = ranking?.subdata;
  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      <div className="absolute inset-x-0 top-0 z-10">
        <AppTopBar
          title="Leaderboard"
          showBack={tab.name !== "navigation"}
          color={isScrolled ? "ink" : "white"}
          background={isScrolled ? "white" : "transparent"}
          actions={<HeaderShortcuts set="cart" light={!isScrolled} />}
        />
      </div>
      <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
        <header className="relative flex flex-col items-center gap-4 overflow-hidden bg-ink px-16 pt-[calc(72*var(--u)+var(--safe-top))] pb-20 text-center">
          <AssetImage path="image/backdrop-payment.svg" className="absolute inset-0 size-full object-cover!" />
          <h2 className="relative font-semibold text-24 text-white">Top 100</h2>
          <p className="relative text-12 text-white/70">Ranking berdasarkan total nominal transaksi.</p>
          <div className="relative mt-16 w-full">
            {!!ranking?.data.length && <LeaderboardPodium best={ranking.data.slice(0, 3)} />}
          </div>
        </header>
        <LoadedView
          of={leaderboard}
          retry={refresh}
          skeleton={<Skeleton preset="rows" lines={1} picture="size-44 rounded-full" />}
        >
          {(ranked) => <Ranking ranked={ranked} scroller={scroller} />}
        </LoadedView>
      </PullToRefresh>
      {own && (
        <section aria-label="Peringkat Kamu" className="border-line border-t bg-white pt-8">
          {own.wording && (
            <div className="px-16">
              <SideStatusCard type="custom" backgroundColor="#edf6ff" sideColor="#0065c2">
                <span className="text-ink-300">{own.wording}</span>
              </SideStatusCard>
            </div>
          )}
          <LeaderboardRow
            rank={own.rankingLabel}
            name={own.userName}
            picture={own.userProfilePicturePath}
            total={own.userTotalPoints}
          />
        </section>
      )}
    </div>
  );
}

interface RankingProps {
  ranked: LeaderboardModel;
  /**
   * Created by the page and attached through `PullToRefresh`; its `current` is null until that
   * element is mounted.
   */
  scroller: RefObject<HTMLDivElement | null>;
}

/** The ranking below the podium. Scrolls to the member's own row, unless the member has scrolled already. */
function Ranking({ ranked: { data }, scroller }: RankingProps) {
  // Stays null when the member is on the podium or not in the list, since only rows from the
  // fourth place on can receive it. The scroll is then skipped.
  const own = useRef<HTMLLIElement>(null);
  // Waits a second before scrolling, which gives the member time to start scrolling. New `data`
  // after a reload starts the wait again, while leaving the page cancels it.
  useEffect(() => {
    const showOwn = () => {
      // A position of 0 means that the list is still at the top. Any other position is left alone,
      // so a reload doesn't pull the member away from what they are reading.
      if (!scroller.current?.scrollTop) own.current?.scrollIntoView({ block: "center", behavior: "smooth" });
    };
    // For an empty list `timer` is 0 and no timeout is set; `clearTimeout(0)` in the cleanup then
    // does nothing.
    const timer = data.length && setTimeout(showOwn, 1000);
    return () => clearTimeout(timer);
  }, [data, scroller]);
  // Must stay below the hooks, because React needs them to run in the same order on every render,
  // including when the list is empty.
  if (!data.length)
    return <EmptyState title="Belum Ada Ranking" message="Ranking akan muncul setelah ada transaksi." />;
  // The podium shows indexes 0 to 2, so the rows start at index 3 of `data`. After the slice the
  // index starts at 0 again, hence `index + 4`: the first row gets rank 4, and with ten entries
  // the last one has index 6 and rank 10. `start={4}` gives the list element the same numbering.
  return (
    <>
      <div className="flex gap-12 border-line border-y px-16 py-10 font-medium text-12">
        <span className="w-40 text-center">Rank</span>
        <span className="flex-1">Name</span>
        <span>Nominal Transaksi</span>
      </div>
      <ol start={4}>
        {data.slice(3).map((entry, index) => (
          <li
            key={entry.userId ?? index}
            ref={isViewer(entry) ? own : undefined}
            className="border-line border-t first:border-t-0"
          >
            <LeaderboardRow
              rank={index + 4}
              name={entry.user?.name}
              picture={entry.user?.profilePicturePath}
              total={entry.totalPoints}
              isOwn={isViewer(entry)}
            />
          </li>
        ))}
      </ol>
    </>
  );
}

/**
 * Decides both which row is highlighted and which one is scrolled to, so the two can't disagree.
 */
const isViewer = ({ isLeaderboard }: LeaderboardDataModel) => isLeaderboard === 1;
