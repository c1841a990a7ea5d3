import { type ReactNode, useEffect, useRef } from "react";
import { canGrow, type PagedList } from "@/core/paging";
import { isNarrowed } from "@/modules/filter/filterChoice";
import type { FeedRequest } from "@/modules/filter/productQuery";
import type { ProductModel } from "@/modules/product/product.model";
import { productCardProps } from "@/modules/product/productCardProps";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { NothingMatches } from "@/ui/loading/NothingMatches";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { ProductGrid, ProductGridSkeleton } from "@/ui/products/ProductGrid";

interface ProductListPageProps {
  list: PagedList<ProductModel, FeedRequest | true>;
  onRefresh: () => Promise<void>;
  onLoadMore: () => void;
  /** Content above the products, which scrolls away with them. */
  children?: ReactNode;
  empty?: ReactNode;
  /** Removes the user's filters. Offered when no product matches them. */
  onReset?: () => void;
  /** Shows the names of certified stores on their products. */
  showStores?: boolean;
}

/** The body of a page that lists products, in two columns. Loads more products while the user scrolls. */
export function ProductListPage({
  list,
  onRefresh,
  onLoadMore,
  children = <div className="h-8" />,
  empty = <NoProducts />,
  onReset,
  showStores = false,
}: ProductListPageProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const lastQuery = useRef(list.query);
  useEffect(() => {
    // scrolls to the top when the query changes
    if (lastQuery.current !== list.query) scroller.current?.scrollTo(0, 0);
    lastQuery.current = list.query;
  }, [list.query]);
  return (
    <PullToRefresh scrollRef={scroller} onRefresh={onRefresh}>
      {children}
      <LoadedView of={list} retry={onRefresh} skeleton={<ProductGridSkeleton />}>
        {(products) => (
          <ProductGrid
            products={products}
            keyOf={idOf}
            cardOf={showStores ? productCardProps : cardWithoutStore}
            next={list.next}
            onEndReached={canGrow(list) ? onLoadMore : undefined}
            empty={
              onReset && list.query !== true && isNarrowed(list.query) ? <NothingMatches onReset={onReset} /> : empty
            }
          />
        )}
      </LoadedView>
    </PullToRefresh>
  );
}

const idOf = ({ id }: ProductModel) => id;
const cardWithoutStore = (product: ProductModel) => ({ ...productCardProps(product), certified: false });

/** Says that a product list is empty. Some pages pass the message without its full stop. */
export function NoProducts({ message = "Produk tidak ditemukan." }) {
  return <EmptyState title="Oops, Belum Ada Produk" message={message} />;
}
