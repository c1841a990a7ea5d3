/*
 * Shows the products on sale in the cities named by the route, with a button to change their sort
 * order. The ids are parsed once for a page-owned bloc, and later actions go to that bloc as
 * events.
 */
import SortIcon from "icon:sort-ascending";
import { wholeNumber } from "@/core/record";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { orderIn } from "@/modules/filter/filterChoice";
import { openSortSheet } from "@/modules/filter/openSortSheet";
import { NoProducts, ProductListPage } from "@/modules/productList/ProductListPage";
import { ProductListEvent } from "@/modules/productList/productList.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { CountBadgeIcon } from "@/ui/content/CountBadge";
import { LocationProductsBloc } from "../locationProducts.bloc";

export default function DetailLocationPage({ city_ids, title }: { city_ids: string; title: string }) {
  const [{ products }, bloc] = useBloc(usePageBloc(() => new LocationProductsBloc(idsIn(city_ids))));
  // Taken from the list's own query, so the sheet opens on the order in use, even one carried over
  // from an earlier location.
  const order = orderIn(products.query);
  const openSort = () =>
    openSortSheet({
      page: "location",
      order,
      // Applying the current order again adds no event and so causes no reload.
      onApply: (filter) => filter !== order && bloc.add(ProductListEvent.choose({ choice: { filter } })),
    });
  return (
    <>
      <AppTopBar
        title={title}
        elevated
        actions={<CountBadgeIcon icon={SortIcon} iconSize={18} label="Sort" onPress={openSort} />}
      />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(ProductListEvent.refresh())}
        onLoadMore={() => bloc.add(ProductListEvent.loadMore())}
        empty={<NoProducts message="Produk tidak ditemukan" />}
      />
    </>
  );
}

/**
 * Reverses the joining done in `openLocationProducts`. Parts that aren't whole numbers are
 * dropped, so "3,x,2" gives 3 and 2.
 */
const idsIn = (text: string) =>
  text
    .split(",")
    .map(wholeNumber)
    .filter((id) => id !== null);
