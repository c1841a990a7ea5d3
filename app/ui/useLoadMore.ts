import { type RefObject, useEffect, useRef } from "react";

interface LoadMore {
  /** How near the end a scroll has to come, in pixels. */
  distance?: number;
  /** Off while a page is on its way, and when there are no more. */
  enabled: boolean;
  /** The last page failed: the next one is asked for by a scroll alone, not because there is room for it. */
  hasFailed?: boolean;
  onLoad: () => void;
}

/** Asks for a list's next page as the end comes near. */
export function useLoadMore(
  scrollRef: RefObject<HTMLElement | null>,
  { distance = 500, enabled, hasFailed = false, onLoad }: LoadMore,
) {
  const load = useRef(onLoad);
  const lastEnd = useRef(0);
  useEffect(() => {
    load.current = onLoad;
  });

  useEffect(() => {
    const scroller = scrollRef.current;
    if (!scroller || !enabled) return;
    const check = () => {
      const isVisible = scroller.clientHeight > 0;
      if (!isVisible || scroller.scrollHeight - scroller.scrollTop - scroller.clientHeight > distance) return;
      lastEnd.current = contentHeight(scroller);
      load.current();
    };
    // The pages so far may not fill the screen; a virtual list knows its height once it is drawn. A page that brought
    // nothing, or failed, waits for the next scroll.
    const timer = setTimeout(() => !hasFailed && contentHeight(scroller) !== lastEnd.current && check(), 100);
    scroller.addEventListener("scroll", check, { passive: true });
    return () => {
      clearTimeout(timer);
      scroller.removeEventListener("scroll", check);
    };
  }, [scrollRef, enabled, hasFailed, distance]);
}

/** `scrollHeight` is never less than the screen, however short the list. */
function contentHeight(scroller: HTMLElement): number {
  const content = document.createRange();
  content.selectNodeContents(scroller);
  return Math.round(content.getBoundingClientRect().height);
}
