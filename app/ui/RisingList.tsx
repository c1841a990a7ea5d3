import { type ReactElement, type Ref, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from "react";
import { Virtualizer, type VirtualizerHandle } from "virtua";

export interface RisingListHandle {
  /** Brings a row to the middle of the screen. */
  show(key: RowKey): void;
  showEnd(): void;
}
type RowKey = string | number;

interface RisingListProps<T> {
  /** From the oldest to the newest. */
  rows: readonly T[];
  keyOf: (row: T) => RowKey;
  /** Draws one. Only those near the screen are asked for. */
  children: (row: T) => ReactElement;
  /** Asks for what comes before the first row. Left out while that is on its way, and once everything is there. */
  onStartReached?: () => void;
  /** Tells whether the newest row is in sight. */
  onEndSeen?: (isSeen: boolean) => void;
  ref?: Ref<RisingListHandle>;
}

/**
 * A list that opens at its end and grows upwards, as a chat does. It stays at its end while somebody reads there, and keeps
 * his place when he has scrolled away. However long it grows, the screen stays light.
 */
export function RisingList<T>({ rows, keyOf, children, onStartReached, onEndSeen, ref }: RisingListProps<T>) {
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const list = useRef<VirtualizerHandle>(null);
  const isAtEnd = useRef(true);
  const lastTop = useRef(0);
  const isOnItsWay = useRef(false);
  const isGrowingUpwards = useIsGrowingUpwards(rows, keyOf);

  const turn = (isEnd: boolean) => {
    if (isEnd !== isAtEnd.current) onEndSeen?.(isEnd);
    isAtEnd.current = isEnd;
  };
  const showEnd = () => {
    turn(true);
    list.current?.scrollToIndex(rows.length - 1, { align: "end" });
  };
  useImperativeHandle(ref, () => ({
    showEnd,
    show(key) {
      const index = rows.findIndex((row) => keyOf(row) === key);
      if (index < 0) return;
      turn(false);
      // what the list does by itself meanwhile says nothing about where somebody reads
      isOnItsWay.current = true;
      setTimeout(() => {
        isOnItsWay.current = false;
      }, longestWay);
      list.current?.scrollToIndex(index, { align: "center", smooth: true });
    },
  }));

  const newest = rows.length ? keyOf(rows[rows.length - 1]!) : undefined;
  useLayoutEffect(() => {
    if (newest !== undefined && isAtEnd.current) list.current?.scrollToIndex(rows.length - 1, { align: "end" });
  }, [newest, rows.length]);
  // a row that grows, a picture that has come, the keyboard
  useEffect(() => {
    const observer = new ResizeObserver(() => {
      if (isAtEnd.current && scroller.current) scroller.current.scrollTop = scroller.current.scrollHeight;
    });
    for (const element of [scroller.current, content.current]) if (element) observer.observe(element);
    return () => observer.disconnect();
  }, []);

  const loadWhenNear = () => {
    if (scroller.current?.clientHeight && scroller.current.scrollTop < nearStart) onStartReached?.();
  };
  // the rows so far may not fill the screen
  useEffect(() => {
    const timer = setTimeout(loadWhenNear, 100);
    return () => clearTimeout(timer);
  });

  const follow = ({ scrollHeight, scrollTop, clientHeight }: HTMLElement) => {
    // rows that grow move the end away, too; only a finger moves the page up
    const isLeaving = scrollTop < lastTop.current;
    lastTop.current = scrollTop;
    if (isOnItsWay.current) return;
    turn(scrollHeight - scrollTop - clientHeight < nearEnd || (isAtEnd.current && !isLeaving));
    loadWhenNear();
  };
  return (
    <div
      ref={scroller}
      onScroll={({ currentTarget }) => follow(currentTarget)}
      className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain [overflow-anchor:none]"
    >
      <div className="grow" />
      <div ref={content} className="pb-8">
        <Virtualizer ref={list} data={rows} scrollRef={scroller} shift={isGrowingUpwards}>
          {children}
        </Virtualizer>
      </div>
    </div>
  );
}

/** How near, in pixels. */
const nearStart = 800;
const nearEnd = 40;
/** How long a jump may take, in milliseconds. */
const longestWay = 1_000;

/** Whether what has come since the last drawing stands before the rows that were there. */
function useIsGrowingUpwards<T>(rows: readonly T[], keyOf: (row: T) => RowKey): boolean {
  const lastKey = rows.length ? keyOf(rows[rows.length - 1]!) : undefined;
  const [last, setLast] = useState({ key: lastKey, count: rows.length, isUpwards: false });
  if (last.key === lastKey && last.count === rows.length) return last.isUpwards;
  const isUpwards = last.key === lastKey;
  setLast({ key: lastKey, count: rows.length, isUpwards });
  return isUpwards;
}
