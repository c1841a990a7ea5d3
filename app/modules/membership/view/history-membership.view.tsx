/*
 * Shows the member's point history, newest first, with a reload by pulling down. The page's bloc
 * starts loading when it is created, and `LoadedView` turns its state into a skeleton, a failure
 * with a retry, or the list. An empty list leads to a hint with a link to the guide on winning
 * points.
 */
import { pushNamedRoute } from "@/core/navigator";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { TextLink } from "@/ui/buttons/TextLink";
import { formatTimeAgo } from "@/ui/format/dates";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { MembershipBloc, MembershipEvent } from "../membership.bloc";
import type { HistoryPointModel } from "../membership.model";
import { PointsBadge } from "./widget/Points";

/** Lists the points that the member has won and lost lately. */
export default function PointHistoryPage() {
  const [history, bloc] = useBloc(
    usePageBloc(() => new MembershipBloc()),
    (state) => state.historyPoint,
  );
  // Pulling down, retrying and the renewal below share this function. Overlapping calls do no harm
  // to the order of results, because the bloc keeps only the latest load.
  const refresh = () => bloc.add(MembershipEvent.setHistoryPoint());
  // Purchases, sales and cancelled orders change the points, so the history is tied to news about
  // orders.
  useRenewal(refresh, { about: "order" });
  return (
    <>
      <AppTopBar title="Riwayat Poin" />
      <PullToRefresh onRefresh={refresh}>
        <LoadedView of={history} retry={refresh} skeleton={<Skeleton preset="rows" lines={3} />}>
          {(entries) => (entries.length ? <History entries={entries} /> : <NoPoints />)}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

/**
 * Entries may lack values. A missing type or description appears as "-", and a missing number of
 * points leaves out the badge, while 0 still gets one. The model has no id for an entry, so the
 * index is the key, which is enough for rows without state.
 */
const History = ({ entries }: { entries: readonly HistoryPointModel[] }) => (
  <ul className="px-16">
    {entries.map(({ type, description, point, createdAt }, index) => (
      <li
        key={index}
        className="flex flex-col gap-8 border-line border-b py-16 text-12 first:pt-8 leading-135 break-words"
      >
        <span className="flex items-center justify-between gap-12">
          <span className="min-w-0 font-medium">{type ?? "-"}</span>
          {point !== null && <PointsBadge points={point} />}
        </span>
        <span className="flex flex-col gap-4 rounded-4 bg-surface px-12 py-8">
          {description ?? "-"}
          <span className="text-10 text-ink-300">{formatTimeAgo(createdAt?.toISOString(), { form: "points" })}</span>
        </span>
      </li>
    ))}
  </ul>
);

/**
 * Shown only after a load that succeeded with no entries, which includes a 404 from the server,
 * since the service turns that into an empty list.
 */
const NoPoints = () => (
  <EmptyState
    picture="image/points.svg"
    title="Belum Ada Riwayat Poin"
    message={
      <>
        Segera bertransaksi dan beraktivitas di Velunda untuk mendapatkan poin,{" "}
        <span className="text-brand">
          <TextLink onPress={() => void pushNamedRoute("how-top-point")}>lihat cara mendapatkan poin.</TextLink>
        </span>
      </>
    }
  />
);
