import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { RatingList } from "@/modules/rating/RatingList";
import { getStoreRatings } from "@/modules/rating/rating.service";
import { RatingEvent, RatingListBloc } from "@/modules/rating/ratingList.bloc";
import { UprightLine } from "@/ui/content/DividerLine";
import { formatShortNumber } from "@/ui/format/numbers";
import { RatingBadge } from "@/ui/products/RatingBadge";

interface StoreRatingTabProps {
  storeId: number;
  /** May be undefined until the store is loaded. */
  store?: StoreDetailModel;
  canMarkHelpful?: boolean;
  /** Shown above the summary and the reviews. */
  children?: ReactNode;
}

/** The reviews of a store, with a summary above. */
export function StoreRatingTab({ storeId, store, canMarkHelpful = false, children }: StoreRatingTabProps) {
  const bloc = usePageBloc(() => new RatingListBloc((query, signal) => getStoreRatings(storeId, query, signal)));
  return (
    <RatingList
      bloc={bloc}
      onFilter={(query) => void bloc.add(RatingEvent.setFilter(query))}
      ofStore
      canMarkHelpful={canMarkHelpful}
    >
      {children}
      {store && <Summary store={store} bloc={bloc} />}
    </RatingList>
  );
}

/** Shows the store's rating, and how many reviews are loaded, with a "+" if there may be more. */
function Summary({ store, bloc }: { store: StoreDetailModel; bloc: RatingListBloc }) {
  const [ratings] = useBloc(bloc, (state) => state.listRating);
  const reviews = valueIn(ratings)?.length;
  return (
    <p className="flex items-center gap-8 px-16 pt-8 text-12 text-ink-300">
      <RatingBadge rating={store.totalReview ? store.totalRating : null} />
      {formatShortNumber(store.totalReview)} rating
      {reviews !== undefined && (
        <>
          <UprightLine />
          {reviews}
          {!ratings.hasReachedMax && reviews > 0 && "+"} ulasan
        </>
      )}
    </p>
  );
}
