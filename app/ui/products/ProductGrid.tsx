import { type ReactNode, useMemo } from "react";
import { InfiniteList, type InfiniteListProps } from "../lists/InfiniteList";
import { SkeletonBox, SkeletonShimmer } from "../loading/SkeletonShimmer";
import { ProductCard, type ProductCardProps } from "./ProductCard";

interface ProductGridProps<T> extends Pick<InfiniteListProps<T>, "keyOf" | "next" | "onEndReached"> {
  products: readonly T[];
  /** Returns what a product's card shows. Not called for products whose cards are not drawn. */
  cardOf: (product: T) => ProductCardProps;
  /** Shown if there are no products. */
  empty: ReactNode;
}

/** Shows products as cards in two columns, in the order of the list. */
export function ProductGrid<T>({ products, keyOf, cardOf, empty, ...list }: ProductGridProps<T>) {
  const rows = useMemo(() => pairs(products), [products]);
  if (!products.length) return empty;
  return (
    // a row has no key, since each of its cards has its own
    <InfiniteList items={rows} keyOf={() => null} skeleton={<ProductGridSkeleton rows={1} />} {...list}>
      {([left, right]) => <Row left={left} right={right} keyOf={keyOf} cardOf={cardOf} />}
    </InfiniteList>
  );
}

const rowLook = "grid grid-cols-2 gap-8 px-16 pb-8";

interface RowProps<T> extends Pick<ProductGridProps<T>, "keyOf" | "cardOf"> {
  left: T;
  right: T | undefined;
}

/** Memoised: the list renders again and again while it scrolls, and with each new page of results. */
function Row<T>({ left, right, keyOf, cardOf }: RowProps<T>) {
  return useMemo(() => {
    const products = [left, right].filter((product) => product !== undefined);
    return (
      <div className={rowLook}>
        {products.map((product, column) => (
          <ProductCard key={keyOf(product) ?? column} {...cardOf(product)} />
        ))}
      </div>
    );
  }, [left, right, keyOf, cardOf]);
}

export function ProductGridSkeleton({ rows = 5 }) {
  return (
    <SkeletonShimmer>
      {Array.from({ length: rows }, (_, row) => (
        <div key={row} className={rowLook}>
          <SkeletonBox height={332} className="rounded-4" />
          <SkeletonBox height={332} className="rounded-4" />
        </div>
      ))}
    </SkeletonShimmer>
  );
}

function pairs<T>(items: readonly T[]): [T, T | undefined][] {
  return items.flatMap((item, index) => (index % 2 ? [] : [[item, items[index + 1]]]));
}
