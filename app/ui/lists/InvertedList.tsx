import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { Virtualizer, type VirtualizerHandle } from "virtua";

export interface InvertedListHandle {
  /** Scrolls a row to the middle of the visible part, or as close to it as possible. */
  show(key: RowKey): void;
  showEnd(): void;
}
type RowKey = string | number;

interface InvertedListProps<T> {
  /** Sorted from the oldest to the newest. */
  rows: readonly T[];
  keyOf: (row: T) => RowKey;
  /** Draws a row. Called only for rows near the visible part. */
  children: (row: T) => ReactElement;
  /** Shown above the first row, or at the top of the visible part if the rows don't fill it. */
  head?: ReactNode;
  /** Loads the rows before the first row. Missing if there are none, or if they can't be loaded now. */
  onStartReached?: () => void;
  /** Called when the user reaches the end of the list, and when they leave it. */
  onEndSeen?: (isSeen: boolean) => void;
  ref?: Ref<InvertedListHandle>;
}

/**
 * A list that opens at its end and grows upwards, such as a chat. If the user is at the end, new rows are scrolled into
 * view. If the user has scrolled up, the scroll position stays. Only rows near the visible part are mounted, so that
 * long lists stay fast.
 */
export function InvertedList<T>({ rows, keyOf, children, head, onStartReached, onEndSeen, ref }: InvertedListProps<T>) {
  const scroller = useRef<HTMLDivElement>(null);
  const top = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const list = useRef<VirtualizerHandle>(null);
  const held = useRef<Place>({ toEnd: 0 });
  const lastTop = useRef(0);
  const isEndSeen = useRef(true);
  const isHeadUsed = useRef(false);
  const [headHeight, setHeadHeight] = useState(0);
  const isGrowingUpwards = useIsGrowingUpwards(rows, keyOf);

  const tell = (isSeen: boolean) => {
    if (isSeen !== isEndSeen.current) onEndSeen?.(isSeen);
    isEndSeen.current = isSeen;
  };
  /**
   * Notes how far the user has scrolled. The distance to the end also changes when rows are measured, so only a change
   * of `scrollTop` counts as scrolling.
   */
  const follow = () => {
    if (!scroller.current) return;
    const { scrollHeight, scrollTop, clientHeight } = scroller.current;
    const moved = scrollTop - lastTop.current;
    const rest = scrollHeight - scrollTop - clientHeight;
    lastTop.current = scrollTop;
    if (moved) {
      const last = held.current && "toEnd" in held.current ? held.current.toEnd - moved : moved > 0 ? rest : nearEnd;
      const toEnd = Math.max(0, Math.min(rest, last));
      held.current = toEnd < nearEnd ? { toEnd } : null;
    }
    tell(rest < nearEnd || (held.current !== null && "toEnd" in held.current));
  };
  const stay = () => {
    const page = scroller.current;
    if (!page) return;
    const place = held.current;
    if (place && "toEnd" in place) page.scrollTop = page.scrollHeight - page.clientHeight - place.toEnd;
    else if (place && list.current && top.current) {
      const index = rows.findIndex((row) => keyOf(row) === place.row);
      const middle = list.current.getItemOffset(index) + list.current.getItemSize(index) / 2;
      page.scrollTop = top.current.offsetHeight + middle - page.clientHeight / 2;
    }
    lastTop.current = page.scrollTop;
  };
  /** Keeps the scroll position when the user unfolds something in the head, so that it unfolds downwards. */
  const stayAtHead = () => {
    if (!scroller.current) return;
    const { scrollHeight, scrollTop, clientHeight } = scroller.current;
    const toEnd = scrollHeight - scrollTop - clientHeight;
    held.current = toEnd < nearEnd ? { toEnd } : null;
    tell(held.current !== null);
  };
  const noteUseOfHead = () => {
    isHeadUsed.current = true;
    // the new height of the head is measured in the next frame
    requestAnimationFrame(() =>
      requestAnimationFrame(() => {
        isHeadUsed.current = false;
      }),
    );
  };
  const hold = (place: Place) => {
    held.current = place;
    stay();
  };
  useImperativeHandle(ref, () => ({
    showEnd: () => hold({ toEnd: 0 }),
    show(key) {
      if (!rows.some((row) => keyOf(row) === key)) return;
      const before = lastTop.current;
      hold({ row: key });
      // fade in instead of scrolling there: the way may be long, and its rows are not measured yet
      if (lastTop.current !== before) scroller.current?.animate({ opacity: [0, 1] }, 250);
    },
  }));

  const newest = rows.length ? keyOf(rows[rows.length - 1]!) : undefined;
  const showNewest = useEffectEvent(() => {
    // the user may have scrolled away just now
    follow();
    if (held.current && "toEnd" in held.current) hold({ toEnd: 0 });
  });
  useLayoutEffect(() => {
    if (newest !== undefined) showNewest();
  }, [newest]);

  // called when a height changes: when a picture has loaded, the keyboard opens or rows are added, for example
  const measure = useEffectEvent(() => {
    const height = top.current?.offsetHeight ?? 0;
    setHeadHeight(height);
    if (isHeadUsed.current && height !== headHeight) stayAtHead();
    // if the head above the visible rows changes its height, scroll by the difference, so that these rows stay in place
    else if (!held.current && scroller.current && (isGrowingUpwards || scroller.current.scrollTop >= headHeight)) {
      scroller.current.scrollTop += height - headHeight;
    }
    stay();
  });
  useLayoutEffect(() => {
    measure();
    const observer = new ResizeObserver(() => measure());
    for (const element of [scroller.current, top.current, content.current]) if (element) observer.observe(element);
    return () => observer.disconnect();
  }, []);

  const loadWhenNear = () => {
    if (scroller.current?.clientHeight && scroller.current.scrollTop < nearStart) onStartReached?.();
  };
  // if the first rows don't fill the screen, the user can't scroll to load more
  useEffect(() => {
    const timer = setTimeout(loadWhenNear, 100);
    return () => clearTimeout(timer);
  });

  return (
    <div
      ref={scroller}
      onScroll={() => {
        follow();
        loadWhenNear();
      }}
      className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain [overflow-anchor:none]"
    >
      <div ref={top} onClickCapture={noteUseOfHead}>
        {head}
      </div>
      <div className="grow" />
      <div ref={content} className="pb-8">
        <Virtualizer
          ref={list}
          data={rows}
          scrollRef={scroller}
          startMargin={headHeight}
          shift={isGrowingUpwards}
          onResize={stay}
        >
          {children}
        </Virtualizer>
      </div>
    </div>
  );
}

/**
 * The place that the list keeps while its rows are measured, until the user scrolls: a distance to the end in pixels,
 * or a row in the middle of the visible part. Null if the user is reading elsewhere in the list.
 */
type Place = { readonly toEnd: number } | { readonly row: RowKey } | null;

/** Within these distances in pixels, the user counts as being at the start or at the end of the list. */
const nearStart = 800;
const nearEnd = 40;

/** Returns whether the last change added older rows at the start, or removed rows above the last row. */
function useIsGrowingUpwards<T>(rows: readonly T[], keyOf: (row: T) => RowKey): boolean {
  const lastKey = rows.length ? keyOf(rows[rows.length - 1]!) : undefined;
  // Compares the first rows, because a new message can also appear above the last row, if that row is an unsent
  // message: the first rows then stay the same. Two rows are compared, because the first row may be a date, which stays
  // when older messages of that day load.
  const firstKeys = rows.slice(0, 2).map(keyOf).join();
  const [last, setLast] = useState({ key: lastKey, firstKeys, count: rows.length, isUpwards: false });
  if (last.key === lastKey && last.count === rows.length) return last.isUpwards;
  const isUpwards = last.key === lastKey && (last.firstKeys !== firstKeys || rows.length < last.count);
  setLast({ key: lastKey, firstKeys, count: rows.length, isUpwards });
  return isUpwards;
}
