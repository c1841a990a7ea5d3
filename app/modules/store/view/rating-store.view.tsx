/*
 * Loads a store by its id through a `StoreFrontBloc` made with `isInfoOnly`, and hands the store
 * to the rating tab, which gets `undefined` as long as the detail has no value.
 */
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { StoreFrontBloc } from "../storeFront.bloc";
import { StoreRatingTab } from "./widget/StoreRatingTab";

/** The reviews of a certified store. */
export default function RatingStorePage({ store_id: storeId }: { store_id: number }) {
  const bloc = usePageBloc(() => new StoreFrontBloc({ storeId, isInfoOnly: true }));
  const [detail] = useBloc(bloc, (state) => state.storeDetail);
  return (
    <>
      <AppTopBar title="Ulasan Pembeli" />
      <StoreRatingTab storeId={storeId} store={valueIn(detail)?.store} />
    </>
  );
}
