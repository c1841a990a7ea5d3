import { type ReactElement, type ReactNode, type RefObject, useCallback, useEffect, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import { type Failed, type Waiting, waiting } from "@/core/loaded";
import { useRetry } from "@/core/useRetry";
import { FailedSection, LiveRegion } from "../loading/LoadedView";
import { useScroller } from "./scroller";
import { useLoadMore } from "./useLoadMore";

export interface InfiniteListProps<T> {
  items: readonly T[];
  /** Returns an item's permanent key, so that the item keeps the focus when others are added above it. */
  keyOf: (item: T) => string | number | null | undefined;
  /** Draws an item. Items far from the visible part of the list are usually not drawn. */
  children: (item: T) => ReactElement;
  /** The next page of results, while it is loading or after it has failed. */
  next?: Waiting | Failed | null;
  /** Loads the next page of results. Missing if there is none, or if it can't be loaded now. */
  onEndReached?: () => void;
  /** Shown while the next page of results is loading. */
  skeleton: ReactNode;
}

/**
 * A list that loads its next page of results when the user gets near its end. Only the rows near the visible part and
 * near the last used row are mounted, so that long lists stay fast.
 */
export function InfiniteList<T>({ items, keyOf, children, next = null, onEndReached, skeleton }: InfiniteListProps<T>) {
  const scrollRef = useScroller();
  const list = useRef<HTMLDivElement>(null);
  const offset = useOffsetIn(scrollRef, list);
  const [kept, onUse] = useKeptRows(items, keyOf);
  useLoadMore(scrollRef, {
    enabled: !!onEndReached && next?.status !== "waiting",
    hasFailed: next?.status === "failed",
    onLoad: () => onEndReached?.(),
  });

  useRetry(next ?? waiting, () => onEndReached?.());
  return (
    <div ref={list}>
      <Virtualizer data={items} scrollRef={scrollRef} startMargin={offset} keepMounted={kept}>
        {(item) => (
          // `Virtualizer` turns off pointer events while it scrolls: taps that begin or end then would be lost. It also
          // hides a row that has moved until the row is measured: a hidden row would lose the focus
          // biome-ignore lint/a11y/noStaticElementInteractions: it only listens for the focus
          <div
            key={keyOf(item) ?? undefined}
            className="pointer-events-auto contents focus-within:visible"
            onFocus={() => onUse(item)}
          >
            {children(item)}
          </div>
        )}
      </Virtualizer>
      {next?.status === "waiting" && skeleton}
      <LiveRegion>
        {next?.status === "failed" && onEndReached && <FailedSection reason={next.reason} retry={onEndReached} />}
      </LiveRegion>
    </div>
  );
}

/**
 * Returns the indexes of the last used row and of its neighbours, and a function that notes which row is used. These
 * rows stay mounted even when they are scrolled out of view: the used row may have the focus, or get it back when the
 * page or sheet above it is closed. If the used row is removed, a neighbour gets the focus.
 */
function useKeptRows<T>(items: readonly T[], keyOf: InfiniteListProps<T>["keyOf"]) {
  // a row of two cards has no key of its own, so its index is used
  const nameOf = (item: T, place: number) => keyOf(item) ?? place;
  const [kept, setKept] = useState<readonly ReturnType<typeof nameOf>[]>([]);
  const onUse = (item: T) => {
    const used = items.indexOf(item);
    setKept(items.flatMap((near, place) => (Math.abs(place - used) < 2 ? nameOf(near, place) : [])));
  };
  return [items.flatMap((item, place) => (kept.includes(nameOf(item, place)) ? place : [])), onUse] as const;
}

/**
 * Returns the distance in pixels from the top of the scrolled content to the element. Measures again with each render,
 * and when the scrolling element or another element in it changes its size.
 */
function useOffsetIn(scrollRef: RefObject<HTMLElement | null>, elementRef: RefObject<HTMLElement | null>): number {
  const [offset, setOffset] = useState(0);
  const measure = useCallback(() => {
    const [scroller, element] = [scrollRef.current, elementRef.current];
    if (!element || !scroller?.clientHeight) return;
    const distance = element.getBoundingClientRect().top - scroller.getBoundingClientRect().top;
    setOffset(Math.round(distance + scroller.scrollTop));
  }, [scrollRef, elementRef]);
  // Measures at once, without waiting for the observer. Until the distance is known, the list mistakes the content
  // above it for rows, and scrolls by itself when rows change their height.
  useEffect(measure, [measure]);
  useEffect(() => {
    const scroller = scrollRef.current;
    const observer = new ResizeObserver(measure);
    if (scroller) observer.observe(scroller);
    // the element itself is not observed: it grows with each row that is drawn, but that doesn't move its top
    for (const child of scroller?.children ?? []) if (!child.contains(elementRef.current)) observer.observe(child);
    return () => observer.disconnect();
  });
  return offset;
}
