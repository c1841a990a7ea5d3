/*
 * Shows the product list of the bloc under a pinned filter bar, with room for other content above
 * it. Data comes from the bloc's state, and refreshing, loading more and resetting go back to it
 * as events. If `showCurated` is false, the list first passes through `withoutMarks`.
 */
import { type ReactNode, useMemo } from "react";
import { withValue } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import type { ProductModel } from "@/modules/product/product.model";
import { ProductListPage } from "@/modules/productList/ProductListPage";
import { PinnedBar, TabTop } from "@/ui/bars/CollapsingTabs";
import { type StoreFrontBloc, StoreFrontEvent, type StoreFrontState } from "../../storeFront.bloc";
import { StoreProductFilterBar } from "./StoreProductFilterBar";

interface StoreProductsTabProps {
  bloc: StoreFrontBloc;
  /** False where the products are shown without the mark for curated products. */
  showCurated?: boolean;
  /** Shown above the filters, and scrolls away with the list. */
  children?: ReactNode;
}

export function StoreProductsTab({ bloc, showCurated = true, children }: StoreProductsTabProps) {
  const [{ listProductStore, isCertified }] = useBloc(bloc);
  // Without the memo, each render would build a new list with new products. Now that happens only
  // when the bloc's list or the flag changes.
  const list = useMemo(
    () => (showCurated ? listProductStore : withoutMarks(listProductStore)),
    [listProductStore, showCurated],
  );
  return (
    <ProductListPage
      list={list}
      onRefresh={() => bloc.add(StoreFrontEvent.refresh({ list: "products" }))}
      onLoadMore={() => bloc.add(StoreFrontEvent.getNextProducts())}
      onReset={() => bloc.add(StoreFrontEvent.reset())}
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

type Products = StoreFrontState["listProductStore"];
/**
 * Clears the mark on copies, so the products in the bloc's state keep theirs for other views.
 */
const withoutMarks = (list: Products): Products =>
  withValue<readonly ProductModel[], Products>(list, (all) => all.map((one) => one.copyWith({ isCurated: 0 })));
