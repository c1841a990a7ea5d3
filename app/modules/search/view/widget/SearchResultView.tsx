/*
 * Shows the found products below the filter and sort buttons, and turns taps, refreshing and
 * scrolling into events for the bloc. The query kept with the products is the single source for
 * the sheets and for the marks on the buttons.
 */
import { memo } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { FilterButton } from "@/modules/filter/FilterButton";
import { isNarrowed, isReordered, orderIn } from "@/modules/filter/filterChoice";
import { openFilterSheet } from "@/modules/filter/openFilterSheet";
import { openSortSheet } from "@/modules/filter/openSortSheet";
import { NoProducts, ProductListPage } from "@/modules/productList/ProductListPage";
import { type SearchBloc, SearchEvent } from "../../search.bloc";

/** The results of a search. `memo` keeps typing fast, since the products aren't rendered again for each letter. */
export const SearchResultView = memo(({ bloc }: { bloc: SearchBloc }) => {
  const [products] = useBloc(bloc, (state) => state.products);
  const { query } = products;
  // Words, certified limit and store survive, because the bloc adds them again, but the sort order
  // goes along with the filters.
  const reset = () => bloc.add(SearchEvent.setFilter({ filter: {} }));
  const filter = () =>
    openFilterSheet({
      page: "search",
      request: query,
      // Replaces the former choice as a whole, so a sort order that `choice` lacks is dropped.
      onApply: (choice) => bloc.add(SearchEvent.setFilter({ filter: choice })),
      onReset: reset,
    });
  const sort = () =>
    openSortSheet({
      page: "search",
      order: orderIn(query),
      // Changes only the sort key; the rest of the query stays.
      onApply: (order) => bloc.add(SearchEvent.setSorting({ sort: order })),
    });
  // Undefined while there is no list, which keeps the status silent; 0 announces that nothing
  // matches. With 20 loaded and more to come, it says "Lebih dari 20".
  const found = valueIn(products)?.length;
  return (
    <>
      <p role="status" className="sr-only">
        {found === 0 && "Tidak ada produk yang cocok"}
        {!!found && `${products.hasReachedMax ? "" : "Lebih dari "}${found} produk ditemukan`}
      </p>
      <div className="flex gap-8 px-16 pb-8">
        <FilterButton opens="filter" marked={isNarrowed(query)} labelled onPress={filter} />
        <FilterButton opens="sort" marked={isReordered(query)} labelled onPress={sort} />
      </div>
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(SearchEvent.refresh())}
        onLoadMore={() => bloc.add(SearchEvent.getNextPage())}
        empty={<NoProducts message="Produk tidak ditemukan" />}
        onReset={reset}
        showStores
      />
    </>
  );
});
