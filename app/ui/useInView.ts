import { type RefObject, useEffect, useEffectEvent } from "react";

/**
 * Calls `onSeen` each time that more than `fraction` of an element comes into view. An element on a covered page or in
 * a hidden tab is not in view. While an element stays in view, it is reported only once. Pass a new value for `again`
 * to repeat the check, for example when the element's data has to be loaded again.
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
