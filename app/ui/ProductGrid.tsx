import { type ReactNode, type RefObject, useEffect, useMemo, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import { type Failed, type Waiting, waiting } from "@/core/loaded";
import { useRetry } from "@/core/useRetry";
import { FailedSection } from "./LoadedView";
import { ProductCard, type ProductCardProps } from "./ProductCard";
import { SkeletonBox, SkeletonShimmer } from "./SkeletonShimmer";
import { useLoadMore } from "./useLoadMore";

interface ProductGridProps<T> {
  products: readonly T[];
  /** What a product's card shows. Only the cards near the screen are asked for. */
  cardOf: (product: T) => ProductCardProps;
  /** The element that scrolls the page; the grid itself doesn't scroll. */
  scrollRef: RefObject<HTMLElement | null>;
  /** The following page, while it isn't there. */
  next?: Waiting | Failed | null;
  /** Asks for the following page. Left out once all products are there. */
  onEndReached?: () => void;
  /** Stands in place of a list without products. */
  empty: ReactNode;
}

/** Two columns of product cards in the order of the list. */
export function ProductGrid<T>({ products, cardOf, scrollRef, next = null, onEndReached, empty }: ProductGridProps<T>) {
  const grid = useRef<HTMLDivElement>(null);
  const offset = useOffsetIn(scrollRef, grid);
  const rows = useMemo(() => pairs(products), [products]);
  useLoadMore(scrollRef, {
    enabled: !!onEndReached && next?.status !== "waiting",
    hasFailed: next?.status === "failed",
    onLoad: () => onEndReached?.(),
  });

  useRetry(next ?? waiting, () => onEndReached?.());
  if (!products.length) return empty;
  return (
    <div ref={grid}>
      <Virtualizer data={rows} scrollRef={scrollRef} startMargin={offset}>
        {([left, right], index) => <Row key={index} left={left} right={right} cardOf={cardOf} />}
      </Virtualizer>
      {next?.status === "waiting" && <ProductGridSkeleton rows={1} />}
      {next?.status === "failed" && onEndReached && <FailedSection reason={next.reason} retry={onEndReached} />}
    </div>
  );
}

const rowLook = "grid grid-cols-2 gap-8 px-10 pb-8";

interface RowProps<T> extends Pick<ProductGridProps<T>, "cardOf"> {
  left: T;
  right: T | undefined;
}

/** Scrolling draws the list again and again, and so does every further page, but each row only once. */
function Row<T>({ left, right, cardOf }: RowProps<T>) {
  return useMemo(() => {
    const cards = [left, right].filter((product) => product !== undefined).map(cardOf);
    return (
      <div className={rowLook}>
        {cards.map((card, column) => (
          <ProductCard key={column} {...card} />
        ))}
      </div>
    );
  }, [left, right, cardOf]);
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

/** How far down the scrolled page the element begins, also when what stands above it changes its height. */
function useOffsetIn(scrollRef: RefObject<HTMLElement | null>, elementRef: RefObject<HTMLElement | null>): number {
  const [offset, setOffset] = useState(0);
  useEffect(() => {
    const scroller = scrollRef.current;
    const measure = () => {
      const element = elementRef.current;
      if (!element || !scroller?.clientHeight) return;
      const distance = element.getBoundingClientRect().top - scroller.getBoundingClientRect().top;
      setOffset(Math.round(distance + scroller.scrollTop));
    };
    const observer = new ResizeObserver(measure);
    if (scroller) observer.observe(scroller);
    // the element's own growth, as with every row that is drawn, moves nothing
    for (const child of scroller?.children ?? []) if (!child.contains(elementRef.current)) observer.observe(child);
    return () => observer.disconnect();
  });
  return offset;
}
