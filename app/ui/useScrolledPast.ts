import { type RefObject, useCallback, useSyncExternalStore } from "react";

/** Tells when a page has scrolled, for bars that turn from clear to white. */
export function useScrolledPast(scrollRef: RefObject<HTMLElement | null>, offset: number): boolean {
  const subscribe = useCallback(
    (listener: () => void) => {
      const scroller = scrollRef.current;
      scroller?.addEventListener("scroll", listener, { passive: true });
      return () => scroller?.removeEventListener("scroll", listener);
    },
    [scrollRef],
  );
  return useSyncExternalStore(subscribe, () => (scrollRef.current?.scrollTop ?? 0) > offset);
}
