import { type RefObject, useEffect, useEffectEvent, useState } from "react";

/**
 * Tells when a page has scrolled, for bars that turn from clear to white. A distance that must be measured comes as a
 * function: asked for while a page is drawn, it would make the browser lay out everything once more.
 */
export function useScrolledPast(scrollRef: RefObject<HTMLElement | null>, distance: number | (() => number)): boolean {
  const [isPast, setPast] = useState(false);
  const look = useEffectEvent(() => {
    const { scrollTop = 0 } = scrollRef.current ?? {};
    setPast(scrollTop > (typeof distance === "number" ? distance : distance()));
  });
  useEffect(() => {
    const scroller = scrollRef.current;
    const follow = () => look();
    scroller?.addEventListener("scroll", follow, { passive: true });
    return () => scroller?.removeEventListener("scroll", follow);
  }, [scrollRef]);
  return isPast;
}
