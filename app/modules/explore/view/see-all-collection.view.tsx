/*
 * Lists the products of one collection, whose title comes from `collections`. The page's bloc
 * holds the list, and both pulling down and reaching for more go back to it as events.
 */
import { useBloc, usePageBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/productList/ProductListPage";
import { ProductListEvent } from "@/modules/productList/productList.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { EmptyState } from "@/ui/loading/EmptyState";
import { CollectionBloc } from "../collection.bloc";
import { type CollectionSectionEnum, collections } from "../collections";

export default function SeeAllCollectionPage({ collection }: { collection: CollectionSectionEnum }) {
  // The bloc is handed over as a factory, which leaves it to `usePageBloc` when a `CollectionBloc`
  // is constructed.
  const [{ products }, bloc] = useBloc(usePageBloc(() => new CollectionBloc(collection)));
  return (
    <>
      <AppTopBar title={collections[collection].title} elevated />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(ProductListEvent.refresh())}
        onLoadMore={() => bloc.add(ProductListEvent.loadMore())}
        empty={<EmptyState title="Produk tidak ditemukan" message="Produk yang anda cari tidak ditemukan" />}
      />
    </>
  );
}
