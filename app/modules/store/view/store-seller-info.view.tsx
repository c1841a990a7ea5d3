import { readStack } from "@/core/navigator";
import { type Page, usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { openStorePage } from "../openStorePage";
import { StoreFrontBloc, StoreFrontEvent } from "../storeFront.bloc";
import { StoreHeader } from "./widget/StoreHeader";
import { StoreInfoSection } from "./widget/StoreInfoSection";

/** The address, opening hours and couriers of a store, as buyers see them after a tap on the header of its page. */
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
              <StoreHeader store={store} onRatings={() => showRatings(page, store)} />
              <StoreInfoSection store={store} />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

/** Shows the store's reviews. If the store's page is below, returns to that page, which then opens the reviews. */
function showRatings(page: Page, store: StoreDetailModel) {
  if (readStack().at(-2)?.name === "store-seller-detail") page.close("reviews");
  else openStorePage({ store, isCertified: store.isCertified }, { tab: "reviews" });
}
