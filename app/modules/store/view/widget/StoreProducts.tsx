/*
 * Connects a store's products to `ProductListPage`, and turns refreshing and loading more into
 * events for the bloc. With `isHome`, the seller's sections and a heading come between the top of
 * the tab and the pinned filter bar. Without it, the filter bar follows the top directly.
 */
import { useBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/feed/ProductListPage";
import { PinnedBar, TabTop } from "@/ui/CollapsingTabs";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { StoreHomeSections } from "./StoreHomeSections";
import { StoreProductFilterBar } from "./StoreProductFilterBar";

/** What the store sells. The first tab of a certified store begins with what its seller puts forward. */
export function StoreProducts({ bloc, isHome = false }: { bloc: StoreFrontBloc; isHome?: boolean }) {
  const [{ products, isCertified }] = useBloc(bloc);
  return (
    <ProductListPage
      list={products}
      onRefresh={() => bloc.add(StoreFrontEvent.refreshProducts())}
      onLoadMore={() => bloc.add(StoreFrontEvent.getNextProducts())}
      showStores={isCertified}
    >
      <TabTop />
      {isHome && (
        <>
          <StoreHomeSections bloc={bloc} />
          <h2 className="px-16 pt-12 font-semibold text-14">Semua Produk</h2>
        </>
      )}
      <PinnedBar>
        <StoreProductFilterBar bloc={bloc} />
      </PinnedBar>
    </ProductListPage>
  );
}
