/*
 * Lays out the feed page and connects its controls to FeedsBloc. The page keeps no filter state of
 * its own: the query stored with the products decides how both buttons are marked and what the two
 * sheets receive. The sheets and the list answer with events, the bloc loads, and its new state
 * renders the page again. A refresh sends `started`, which reloads the snatch products too, while
 * the end of the list asks only for the next page.
 */
import { useBloc } from "@/core/useBloc";
import { FilterButton } from "@/modules/filter/FilterButton";
import { isNarrowed, isReordered, orderIn } from "@/modules/filter/filterChoice";
import { openFilterSheet } from "@/modules/filter/openFilterSheet";
import { openSortSheet } from "@/modules/filter/openSortSheet";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { ProductListPage } from "@/modules/productList/ProductListPage";
import { openSearch } from "@/modules/search/openSearch";
import { AppSearchBar } from "@/ui/bars/AppSearchBar";
import { lineWhenScrolled } from "@/ui/bars/lineWhenScrolled";
import { FeedsBloc, FeedsEvent } from "./feeds.bloc";
import { CategoryChips } from "./view/widget/CategoryChips";
import { SnatchSection } from "./view/widget/SnatchSection";

/** The list of all products. It is the second tab of the main screen, and also a page of its own. */
export default function FeedsPage() {
  const [products, bloc] = useBloc(FeedsBloc, (state) => state.products);
  const { query } = products;
  // Shared by the filter sheet and the product list. It also lifts the category and the sort
  // order, since the bloc returns to its initial query.
  const reset = () => bloc.add(FeedsEvent.reset());
  return (
    <>
      <AppSearchBar
        field={{ value: "", editable: false, onPress: openSearch }}
        actions={<HeaderShortcuts set="cart" />}
      />
      <div ref={lineWhenScrolled} className="relative z-10 flex items-center gap-4 bg-white pr-12 pb-8">
        <CategoryChips />
        <FilterButton
          opens="sort"
          marked={isReordered(query)}
          onPress={() =>
            openSortSheet({
              page: "feeds",
              order: orderIn(query),
              // The bloc also clears shipping, store type and rating here, so the query behind the
              // filter button changes as well.
              onApply: (sort) => bloc.add(FeedsEvent.setSorting({ sort })),
            })
          }
        />
        <FilterButton
          opens="filter"
          marked={isNarrowed(query)}
          onPress={() =>
            openFilterSheet({
              page: "feeds",
              request: query,
              // The choice is merged into the current query, so the selected category stays.
              onApply: (filter) => bloc.add(FeedsEvent.setFilter({ filter })),
              onReset: reset,
            })
          }
        />
      </div>
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(FeedsEvent.started())}
        onLoadMore={() => bloc.add(FeedsEvent.getFeedsProduct())}
        onReset={reset}
      >
        <SnatchSection />
      </ProductListPage>
    </>
  );
}
