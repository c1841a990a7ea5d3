/*
 * Shows the ratings of one store in a single list: the bloc gets its pages from `getStoreRatings`
 * with the store's id filled in, and a new filter returns to the bloc as `setFilter`.
 */
import { usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { RatingList } from "../RatingList";
import { getStoreRatings } from "../rating.service";
import { RatingEvent, RatingListBloc } from "../ratingList.bloc";

/** What buyers said of a certified store. */
export default function RatingStoreView({ store_id: storeId }: { store_id: number }) {
  const bloc = usePageBloc(() => new RatingListBloc((query, signal) => getStoreRatings(storeId, query, signal)));
  return (
    <>
      <AppTopBar title="Rating Toko" />
      <RatingList bloc={bloc} onFilter={(query) => void bloc.add(RatingEvent.setFilter(query))} showAvatars />
    </>
  );
}
