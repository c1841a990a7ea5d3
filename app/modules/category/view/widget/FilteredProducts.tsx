/*
 * Connects a product list bloc with the filter sheet and the list page. The products in the state
 * carry the query they were requested with; it fills the sheet and decides whether the filter
 * button is marked. Choices, resets, refreshes and further pages all go back to the bloc as
 * events, so this works with each kind of ProductListBloc it is given.
 */
import { useBloc } from "@/core/useBloc";
import { FilterButton } from "@/modules/filter/FilterButton";
import { isNarrowed, isReordered } from "@/modules/filter/filterChoice";
import { openFilterSheet } from "@/modules/filter/openFilterSheet";
import { ProductListPage } from "@/modules/productList/ProductListPage";
import { type ProductListBloc, ProductListEvent } from "@/modules/productList/productList.bloc";
import { AppTopBar, VisuallyHiddenTitle } from "@/ui/bars/AppTopBar";

interface FilteredProductsProps {
  title: string;
  bloc: ProductListBloc;
  page: "categories" | "brandCategories";
}

/** A page with a list of products that the buyer can filter. */
export function FilteredProducts({ title, bloc, page }: FilteredProductsProps) {
  const [products] = useBloc(bloc, (state) => state.products);
  // Clears what the buyer chose, but not what the bloc itself fixes, such as the category. The
  // sheet and the list page share it.
  const reset = () => bloc.add(ProductListEvent.choose({ choice: {} }));
  const openFilter = () =>
    openFilterSheet({
      page,
      request: products.query,
      // The choice replaces the former one as a whole and is not merged into it, so a filter left
      // out of it no longer applies.
      onApply: (choice) => bloc.add(ProductListEvent.choose({ choice })),
      onReset: reset,
    });
  // A changed sort order alone is enough to mark the button, even if no filter narrows the list.
  const isMarked = isNarrowed(products.query) || isReordered(products.query);
  return (
    <>
      <AppTopBar
        title={title || <VisuallyHiddenTitle />}
        elevated
        actions={<FilterButton opens="filter" marked={isMarked} onPress={openFilter} />}
      />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(ProductListEvent.refresh())}
        onLoadMore={() => bloc.add(ProductListEvent.loadMore())}
        onReset={reset}
      />
    </>
  );
}
