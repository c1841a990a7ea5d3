import { type RefObject, useLayoutEffect } from "react";

/** Lets a text area grow with its text where `field-sizing` is not supported, as on iPhones before iOS 26.2. */
export function useGrowing(field: RefObject<HTMLElement | null>, text: string) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `text` has to be measured
  useLayoutEffect(() => {
    const area = field.current;
    if (!(area instanceof HTMLTextAreaElement) || CSS.supports("field-sizing: content")) return;
    grow(area);
    // measured again when a covered page is shown, or when the width changes and the lines break elsewhere
    const observer = new ResizeObserver(() => grow(area));
    observer.observe(area);
    return () => observer.disconnect();
  }, [field, text]);
}

function grow(area: HTMLTextAreaElement) {
  const around = area.parentElement;
  if (!around) return;
  // the parent keeps its height while we measure: if the page became shorter, its scroll position could change
  around.style.height = `${around.getBoundingClientRect().height}px`;
  area.style.height = "0";
  area.style.height = `${area.scrollHeight}px`;
  around.style.height = "";
}
