import { type ReactNode, useMemo } from "react";
import { GrowingList, type GrowingListProps } from "./GrowingList";
import { ProductCard, type ProductCardProps } from "./ProductCard";
import { SkeletonBox, SkeletonShimmer } from "./SkeletonShimmer";

interface ProductGridProps<T> extends Pick<GrowingListProps<T>, "keyOf" | "scrollRef" | "next" | "onEndReached"> {
  products: readonly T[];
  /** What a product's card shows. Only the cards near the screen are asked for. */
  cardOf: (product: T) => ProductCardProps;
  /** Stands in place of a list without products. */
  empty: ReactNode;
}

/** Two columns of product cards in the order of the list. */
export function ProductGrid<T>({ products, keyOf, cardOf, empty, ...list }: ProductGridProps<T>) {
  const rows = useMemo(() => pairs(products), [products]);
  if (!products.length) return empty;
  return (
    // a row is but a place: what has a name is each of its cards
    <GrowingList items={rows} keyOf={() => null} skeleton={<ProductGridSkeleton rows={1} />} {...list}>
      {([left, right]) => <Row left={left} right={right} keyOf={keyOf} cardOf={cardOf} />}
    </GrowingList>
  );
}

const rowLook = "grid grid-cols-2 gap-8 px-16 pb-8";

interface RowProps<T> extends Pick<ProductGridProps<T>, "keyOf" | "cardOf"> {
  left: T;
  right: T | undefined;
}

/** Scrolling draws the list again and again, and so does every further page, but each row only once. */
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
