import { type ReactNode, useEffect, useRef } from "react";
import type { ProductModel } from "@/modules/product/product.model";
import { productCardProps } from "@/modules/product/productCardProps";
import { EmptyState } from "@/ui/EmptyState";
import { ProductGrid } from "@/ui/ProductGrid";
import { PullToRefresh } from "@/ui/PullToRefresh";
import type { ProductList } from "./productList";

interface ProductListPageProps {
  list: ProductList<unknown>;
  onRefresh: () => unknown;
  onLoadMore: () => void;
  /** Scrolls away above the products. */
  children?: ReactNode;
  empty?: ReactNode;
  /** Names the certified stores on their products. */
  showStores?: boolean;
}

/** The body of every page that lists products: two columns that grow as one scrolls. */
export function ProductListPage({
  list,
  onRefresh,
  onLoadMore,
  children = <div className="h-8" />,
  empty = <NoProducts />,
  showStores = false,
}: ProductListPageProps) {
  const scroller = useRef<HTMLDivElement>(null);
  // another query begins at its top
  useEffect(() => void (list.query && scroller.current?.scrollTo(0, 0)), [list.query]);
  return (
    <PullToRefresh scrollRef={scroller} onRefresh={onRefresh}>
      {children}
      <ProductGrid
        products={list.items}
        cardOf={showStores ? productCardProps : cardWithoutStore}
        scrollRef={scroller}
        loading={list.loading === "first"}
        loadingMore={list.loading === "more"}
        onEndReached={list.hasReachedMax ? undefined : onLoadMore}
        empty={empty}
      />
    </PullToRefresh>
  );
}

const cardWithoutStore = (product: ProductModel) => ({ ...productCardProps(product), certified: false });

/** Some pages end the sentence without its full stop. */
export function NoProducts({ message = "Produk tidak ditemukan." }) {
  return <EmptyState title="Oops, Belum Ada Produk" message={message} />;
}
