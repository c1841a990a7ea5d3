import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * Reports each time that more than a share of an element's area comes into view, with all pages and tabs that may hide it.
 * A change of `again` reports once more: the browser tells of movement alone, and a list that was emptied under the
 * reader's eyes does not move.
 */
export function useSeen(ref: RefObject<Element | null>, fraction: number, onSeen: () => void, again?: unknown) {
  const report = useEffectEvent(onSeen);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `again` is there to look anew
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
