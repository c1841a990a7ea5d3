import { type RefObject, useEffect, useEffectEvent, useState } from "react";

/**
 * Returns whether a page is scrolled further than `distance`, for example for a bar that then turns from transparent to
 * white. If the distance has to be measured, pass a function: measuring while a page renders would make the browser
 * compute the layout once more.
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
