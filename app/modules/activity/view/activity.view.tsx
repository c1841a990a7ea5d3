/*
 * Shows the member's activities in up to three titled periods. `ActivityBloc` is started when the
 * page opens, and the same event serves pulling down, retrying and renewal. `LoadedView` takes the
 * loading state, and `Periods` lays out the lists once they are there.
 */
import { useEffect } from "react";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { type Activities, ActivityBloc, ActivityEvent } from "../activity.bloc";
import { ActivityTile } from "./widget/ActivityTile";

/** Lists what has happened to the member lately. */
export default function ActivityPage() {
  const [activities, bloc] = useBloc(ActivityBloc, (state) => state.activities);
  // Returns what `add` gives back, so a caller can wait for the loading to end.
  const refresh = () => bloc.add(ActivityEvent.started());
  useEffect(() => void bloc.add(ActivityEvent.started()), [bloc]);
  useRenewal(refresh, { about: "anything" });
  return (
    <>
      <AppTopBar title="Activities" />
      <PullToRefresh onRefresh={refresh}>
        <LoadedView
          of={activities}
          retry={refresh}
          skeleton={<Skeleton preset="rows" lines={3} picture="size-48 rounded-full" endPicture="size-40 rounded-4" />}
        >
          {(all) => <Periods activities={all} />}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

function Periods({ activities: { current, last7days, older } }: { activities: Activities }) {
  // Empty periods drop out with their headings, and the order here is the order on the screen.
  // With 0, 2 and 0 items only "7 Hari Terakhir" remains; the empty state appears only if all
  // three are empty.
  const periods = [
    { title: "Terbaru", items: current },
    { title: "7 Hari Terakhir", items: last7days },
    { title: "Terdahulu", items: older },
  ].filter(({ items }) => items.length);
  if (!periods.length) {
    return <EmptyState title="Belum Ada Aktivitas" message="Kamu bisa lihat aktivitas terbaru disini." />;
  }
  // Titles are unique and serve as keys for the sections. An activity without an id falls back to
  // its position within its period.
  return (
    <div className="flex flex-col gap-32 px-16 pt-8 pb-[calc(24*var(--u)+var(--safe-bottom))]">
      {periods.map(({ title, items }) => (
        <section key={title} aria-label={title} className="flex flex-col gap-12">
          <h2 className="font-semibold text-14">{title}</h2>
          {items.map((activity, index) => (
            <ActivityTile key={activity.id ?? index} activity={activity} />
          ))}
        </section>
      ))}
    </div>
  );
}
