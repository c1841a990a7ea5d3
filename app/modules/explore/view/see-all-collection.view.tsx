import { useBloc } from "@/core/useBloc";
import { ProductListPage } from "@/modules/feed/ProductListPage";
import { AppTopBar } from "@/ui/AppTopBar";
import { EmptyState } from "@/ui/EmptyState";
import { CollectionBloc, CollectionEvent } from "../collection.bloc";
import { collections } from "../explore.model";

export default function SeeAllCollectionView() {
  const [{ products }, bloc] = useBloc(CollectionBloc);
  return (
    <>
      <AppTopBar title={products.query && collections[products.query].title} elevated />
      <ProductListPage
        list={products}
        onRefresh={() => bloc.add(CollectionEvent.refresh())}
        onLoadMore={() => bloc.add(CollectionEvent.loadMore())}
        empty={<EmptyState title="Produk tidak ditemukan" message="Produk yang anda cari tidak ditemukan" />}
      />
    </>
  );
}
