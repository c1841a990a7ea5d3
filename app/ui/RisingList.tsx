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
  /** Stands above the first row; while there are few, at the top of the screen. */
  head?: ReactNode;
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
export function RisingList<T>({ rows, keyOf, children, head, onStartReached, onEndSeen, ref }: RisingListProps<T>) {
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
  /** Rows that find their height move the end away, too. Only what moves the page itself is somebody's wish. */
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
  /** What somebody unfolds in the head goes downwards from under his finger. */
  const stayAtHead = () => {
    if (!scroller.current) return;
    const { scrollHeight, scrollTop, clientHeight } = scroller.current;
    const toEnd = scrollHeight - scrollTop - clientHeight;
    held.current = toEnd < nearEnd ? { toEnd } : null;
    tell(held.current !== null);
  };
  const noteUseOfHead = () => {
    isHeadUsed.current = true;
    // its new height is measured with the next frame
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
      // the way there may be long, and its rows have no height yet
      if (lastTop.current !== before) scroller.current?.animate({ opacity: [0, 1] }, 250);
    },
  }));

  const newest = rows.length ? keyOf(rows[rows.length - 1]!) : undefined;
  const showNewest = useEffectEvent(() => {
    // he may have left just now
    follow();
    if (held.current && "toEnd" in held.current) hold({ toEnd: 0 });
  });
  useLayoutEffect(() => {
    if (newest !== undefined) showNewest();
  }, [newest]);

  // a picture that has come, the keyboard, more above the first row
  const measure = useEffectEvent(() => {
    const height = top.current?.offsetHeight ?? 0;
    setHeadHeight(height);
    if (isHeadUsed.current && height !== headHeight) stayAtHead();
    // what has become longer under the eyes of a reader doesn't move away from him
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
  // the rows so far may not fill the screen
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
 * What keeps its place while rows find their height, until somebody scrolls: the end, as far below the screen as he has
 * left it, or a row in the middle. Null for whoever reads elsewhere.
 */
type Place = { readonly toEnd: number } | { readonly row: RowKey } | null;

/** How near, in pixels. */
const nearStart = 800;
const nearEnd = 40;

/** Whether what has come since the last drawing stands before the rows that were there. */
function useIsGrowingUpwards<T>(rows: readonly T[], keyOf: (row: T) => RowKey): boolean {
  const lastKey = rows.length ? keyOf(rows[rows.length - 1]!) : undefined;
  // what comes may stand before the last row, too, above a message that has not gone out; a day stands above its messages
  const firstKeys = rows.slice(0, 2).map(keyOf).join();
  const [last, setLast] = useState({ key: lastKey, firstKeys, count: rows.length, isUpwards: false });
  if (last.key === lastKey && last.count === rows.length) return last.isUpwards;
  const isUpwards = last.key === lastKey && (last.firstKeys !== firstKeys || rows.length < last.count);
  setLast({ key: lastKey, firstKeys, count: rows.length, isUpwards });
  return isUpwards;
}
