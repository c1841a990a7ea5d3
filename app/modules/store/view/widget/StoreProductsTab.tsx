import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/feed/ProductListPage";
import { PinnedBar, TabTop } from "@/ui/CollapsingTabs";
import { type StoreFrontBloc, StoreFrontEvent } from "../../storeFront.bloc";
import { StoreProductFilterBar } from "./StoreProductFilterBar";

interface StoreProductsTabProps {
  bloc: StoreFrontBloc;
  /** Scrolls away above the filters. */
  children?: ReactNode;
}

/** What the store sells. */
export function StoreProductsTab({ bloc, children }: StoreProductsTabProps) {
  const [{ listProductStore, isCertified }] = useBloc(bloc);
  return (
    <ProductListPage
      list={listProductStore}
      onRefresh={() => bloc.add(StoreFrontEvent.refresh({ list: "products" }))}
      onLoadMore={() => bloc.add(StoreFrontEvent.getNextProducts())}
      showStores={isCertified}
    >
      <TabTop />
      {children}
      <PinnedBar>
        <StoreProductFilterBar bloc={bloc} />
      </PinnedBar>
    </ProductListPage>
  );
}
