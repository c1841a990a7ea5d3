import { type RefObject, useEffect, useRef } from "react";

interface LoadMore {
  /** How close to the end the user has to scroll, in pixels. */
  distance?: number;
  /** False while a page of results is loading, and when there are no more. */
  enabled: boolean;
  /** The last request has failed. It is then repeated here only when the user scrolls, not to fill the screen. */
  hasFailed?: boolean;
  onLoad: () => void;
}

/** Loads the next page of results when the user gets near the end of a list. */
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
    // The results may not fill the screen yet, so this also checks without scrolling, but not before a virtual list has
    // drawn its first rows and found out its height. If the last page of results was empty or has failed, only scrolling
    // loads more.
    let timer = 0;
    const frame = requestAnimationFrame(() => {
      timer = window.setTimeout(() => !hasFailed && contentHeight(scroller) !== lastEnd.current && check(), 100);
    });
    scroller.addEventListener("scroll", check, { passive: true });
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
      scroller.removeEventListener("scroll", check);
    };
  }, [scrollRef, enabled, hasFailed, distance]);
}

/** Returns the real height of the content. `scrollHeight` is never less than the height of the scrolling element. */
function contentHeight(scroller: HTMLElement): number {
  const content = document.createRange();
  content.selectNodeContents(scroller);
  return Math.round(content.getBoundingClientRect().height);
}
