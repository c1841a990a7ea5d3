import { type ReactElement, type ReactNode, type RefObject, useCallback, useEffect, useRef, useState } from "react";
import { Virtualizer } from "virtua";
import { type Failed, type Waiting, waiting } from "@/core/loaded";
import { useRetry } from "@/core/useRetry";
import { FailedSection, Heard } from "./LoadedView";
import { useLoadMore } from "./useLoadMore";

export interface GrowingListProps<T> {
  items: readonly T[];
  /** What names one for good: when others come before it, its buttons, and the focus on them, stay its own. */
  keyOf: (item: T) => string | number | null | undefined;
  /** Draws one. Only those near the screen are asked for. */
  children: (item: T) => ReactElement;
  /** The element that scrolls the page; the list itself doesn't scroll. */
  scrollRef: RefObject<HTMLElement | null>;
  /** The following page, while it isn't there. */
  next?: Waiting | Failed | null;
  /** Asks for the following page. Left out once everything is there. */
  onEndReached?: () => void;
  /** Stands for the following page. */
  skeleton: ReactNode;
}

/** A list that asks for its next page as its end comes near. However long it grows, the screen stays light. */
export function GrowingList<T>({
  items,
  keyOf,
  children,
  scrollRef,
  next = null,
  onEndReached,
  skeleton,
}: GrowingListProps<T>) {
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
          // the list would let no tap through while it scrolls, nor the end of one that has begun then
          // biome-ignore lint/a11y/noStaticElementInteractions: it only hears where the focus is
          <div key={keyOf(item) ?? undefined} className="pointer-events-auto contents" onFocus={() => onUse(item)}>
            {children(item)}
          </div>
        )}
      </Virtualizer>
      {next?.status === "waiting" && skeleton}
      <Heard>
        {next?.status === "failed" && onEndReached && <FailedSection reason={next.reason} retry={onEndReached} />}
      </Heard>
    </div>
  );
}

/**
 * The places of the row that was used last and of its neighbours. They stay mounted out of sight, too: the row holds
 * the focus, or gets it back from the layer above, and when it is gone, a neighbour gets it.
 */
function useKeptRows<T>(items: readonly T[], keyOf: GrowingListProps<T>["keyOf"]) {
  // two cards side by side have no name of their own, but a place
  const nameOf = (item: T, place: number) => keyOf(item) ?? place;
  const [kept, setKept] = useState<readonly ReturnType<typeof nameOf>[]>([]);
  const onUse = (item: T) => {
    const used = items.indexOf(item);
    setKept(items.flatMap((near, place) => (Math.abs(place - used) < 2 ? nameOf(near, place) : [])));
  };
  return [items.flatMap((item, place) => (kept.includes(nameOf(item, place)) ? place : [])), onUse] as const;
}

/** How far down the scrolled page the element begins, also when what stands above it changes its height. */
function useOffsetIn(scrollRef: RefObject<HTMLElement | null>, elementRef: RefObject<HTMLElement | null>): number {
  const [offset, setOffset] = useState(0);
  const measure = useCallback(() => {
    const [scroller, element] = [scrollRef.current, elementRef.current];
    if (!element || !scroller?.clientHeight) return;
    const distance = element.getBoundingClientRect().top - scroller.getBoundingClientRect().top;
    setOffset(Math.round(distance + scroller.scrollTop));
  }, [scrollRef, elementRef]);
  // before the rows are measured: the list would take what stands above it for rows, and move on by their growth
  useEffect(measure, [measure]);
  useEffect(() => {
    const scroller = scrollRef.current;
    const observer = new ResizeObserver(measure);
    if (scroller) observer.observe(scroller);
    // the element's own growth, as with every row that is drawn, moves nothing
    for (const child of scroller?.children ?? []) if (!child.contains(elementRef.current)) observer.observe(child);
    return () => observer.disconnect();
  });
  return offset;
}
