import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * Calls `onSeen` each time that more than `fraction` of an element comes into view. An element on a covered page or in
 * a hidden tab is not in view. An element that stays in view is not reported again, even if its content is discarded:
 * pass a new value for `again` to repeat the check.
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
