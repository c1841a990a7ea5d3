import { type RefObject, useLayoutEffect } from "react";

/** A text area grows with its text, also on iPhones before iOS 26.2, which know no `field-sizing`. */
export function useGrowing(field: RefObject<HTMLElement | null>, text: string) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: `text` is there to measure anew
  useLayoutEffect(() => {
    const area = field.current;
    if (!(area instanceof HTMLTextAreaElement) || CSS.supports("field-sizing: content")) return;
    grow(area);
    // on a covered page it had no size, and in another window it has other lines
    const observer = new ResizeObserver(() => grow(area));
    observer.observe(area);
    return () => observer.disconnect();
  }, [field, text]);
}

function grow(area: HTMLTextAreaElement) {
  const around = area.parentElement;
  if (!around) return;
  // the page would move if it became shorter meanwhile
  around.style.height = `${around.getBoundingClientRect().height}px`;
  area.style.height = "0";
  area.style.height = `${area.scrollHeight}px`;
  around.style.height = "";
}
