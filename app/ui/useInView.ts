import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * Calls `onSeen` each time that more than this fraction of an element comes into view, and no page or tab hides it. The
 * browser only reports movement, and a list that was emptied in view doesn't move: change `again` to check once more.
 */
export function useInView(ref: RefObject<Element | null>, fraction: number, onSeen: () => void, again?: unknown) {
  const report = useEffectEvent(onSeen);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `again` has to start a new check
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const observer = new IntersectionObserver(
      (changes) => {
        if ((changes.at(-1)?.intersectionRatio ?? 0) > fraction) report();
      },
      { threshold: fraction + justAbove },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [ref, fraction, again]);
}
const justAbove = 0.001;
