import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { LoadedView } from "@/ui/LoadedView";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { Skeleton } from "@/ui/Skeleton";
import { StoreFrontBloc, StoreFrontEvent } from "../storeFront.bloc";
import { StoreHeader } from "./widget/StoreHeader";
import { StoreInfoSection } from "./widget/StoreInfoSection";

/** Where a store is, when it is open and how it sends. Its rating leads back to the store's page, which shows the reviews. */
export default function StoreSellerInfoPage({ storeId }: { storeId: number }) {
  const page = usePage();
  const bloc = usePageBloc(() => new StoreFrontBloc({ storeId, isInfoOnly: true }));
  const [detail] = useBloc(bloc, (state) => state.storeDetail);
  const load = () => bloc.add(StoreFrontEvent.getCertifiedStore());
  return (
    <>
      <AppTopBar title="Informasi Toko" />
      <PullToRefresh onRefresh={load}>
        <LoadedView of={detail} retry={load} skeleton={<Skeleton preset="storeHeader" />}>
          {({ store }) => (
            <>
              <StoreHeader store={store} onRatings={() => page.close("reviews")} />
              <StoreInfoSection store={store} />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}
