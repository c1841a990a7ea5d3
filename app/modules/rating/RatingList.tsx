import StarIcon from "icon:star-fill";
import type { ReactNode } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { openSortSheet, orderLabel } from "@/modules/filter/openSortSheet";
import { DropdownChip } from "@/ui/buttons/DropdownChip";
import { PagedListView } from "@/ui/lists/PagedListView";
import { EmptyState } from "@/ui/loading/EmptyState";
import { NothingMatches } from "@/ui/loading/NothingMatches";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { ReviewCard } from "./ReviewCard";
import type { RatingQuery } from "./rating.service";
import { allRatings, RatingEvent, type RatingListBloc } from "./ratingList.bloc";
import { pickRating } from "./view/widget/pickRating";

interface RatingListProps {
  bloc: RatingListBloc;
  onFilter: (query: RatingQuery) => void;
  /** For the reviews of a store: shows the reviewer's picture, and only their first name. */
  ofStore?: boolean;
  /** False where reviews can't be marked as helpful. */
  canMarkHelpful?: boolean;
  /** Shown above the filters, and scrolls away with them. */
  children?: ReactNode;
}

/** A list of reviews, which the user can filter by stars and sort. */
export function RatingList({ bloc, onFilter, ofStore, canMarkHelpful = true, children }: RatingListProps) {
  const [ratings] = useBloc(bloc, (state) => state.listRating);
  const query = ratings.query ?? allRatings;
  const isNarrowed = query.rate !== allRatings.rate;
  const refresh = () => bloc.add(RatingEvent.refresh());
  const help = (reviewId: number) => {
    if (session.isLoggedIn) bloc.add(RatingEvent.onHelped({ reviewId }));
    else void pushNamedRoute("auth");
  };
  return (
    <PullToRefresh onRefresh={refresh}>
      {children}
      <RatingFilter query={query} onChange={onFilter} />
      <PagedListView
        of={ratings}
        keyOf={({ id }) => id}
        refresh={refresh}
        loadMore={() => bloc.add(RatingEvent.loadMore())}
        skeleton={(count) => <Skeleton preset="rows" count={count} lines={3} />}
        empty={isNarrowed ? <NothingMatches onReset={() => onFilter(allRatings)} /> : <NoRatings />}
      >
        {(review) => <ReviewCard review={review} ofStore={ofStore} onHelpful={canMarkHelpful ? help : undefined} />}
      </PagedListView>
    </PullToRefresh>
  );
}

export const NoRatings = () => <EmptyState title="Oops, Belum Ada Rating" message="Rating tidak ditemukan." />;

function RatingFilter({
  query: { rate, sort },
  onChange,
}: {
  query: RatingQuery;
  onChange: RatingListProps["onFilter"];
}) {
  const chooseStars = async () => {
    const chosen = await pickRating(rate);
    if (chosen !== undefined) onChange({ rate: chosen, sort: "newest" });
  };
  // a new sort order also selects five stars, and a new choice of stars sorts by date: the buttons show both
  const chooseOrder = () =>
    openSortSheet({ page: "rating", order: sort, onApply: (sort) => onChange({ rate: 5, sort }) });
  return (
    <div className="flex gap-8 px-16 py-8">
      <DropdownChip
        label={`${rate || "Semua"} Rating`}
        leading={<StarIcon className="size-12 text-star" />}
        onPress={chooseStars}
      />
      <DropdownChip label={orderLabel("rating", sort)} onPress={chooseOrder} />
    </div>
  );
}
