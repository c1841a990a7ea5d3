import { type RefObject, useEffect, useState } from "react";

/** Tells when a page has scrolled, for bars that turn from clear to white. */
export function useScrolledPast(scrollRef: RefObject<HTMLElement | null>, offset: number): boolean {
  const [isPast, setPast] = useState(false);
  useEffect(() => {
    const scroller = scrollRef.current;
    const look = () => setPast(!!scroller && scroller.scrollTop > offset);
    scroller?.addEventListener("scroll", look, { passive: true });
    return () => scroller?.removeEventListener("scroll", look);
  }, [scrollRef, offset]);
  return isPast;
}
