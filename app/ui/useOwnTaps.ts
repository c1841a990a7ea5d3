import { useEffect } from "react";

/** Two taps so close in time and place are a double one. Phones, unlike mice, don't count them. */
const doubleWithin = { ms: 300, pixels: 40 };

/**
 * A tap belongs to what the finger aimed at. The second of a double one belongs to the layer of the first, not to what
 * that has opened or uncovered; and what still moves takes no taps, nor lets any through. Only on the back arrow does each
 * quick tap count. A page that shows one step after the other marks them with `data-step`: they are layers, too.
 */
export function useOwnTaps() {
  useEffect(() => {
    let last: Tap | undefined;
    const check = (event: PointerEvent) => {
      if (!event.detail) return; // from the keyboard
      const tap = tapOf(event);
      const isOneMoreBack = tap.isBack && last?.isBack;
      const isForeign = last && tap.layer !== last.layer && isDouble(event, last, tap);
      if (!isOneMoreBack && (isForeign || meetsMotion(event))) {
        event.preventDefault();
        event.stopPropagation();
        if (last) last = { ...tap, layer: last.layer };
      } else last = tap;
    };
    addEventListener("click", check, true);
    return () => removeEventListener("click", check, true);
  }, []);
}

interface Tap {
  readonly layer: Element | null;
  readonly isBack: boolean;
  readonly at: number;
  readonly x: number;
  readonly y: number;
}
function tapOf({ target, timeStamp, clientX, clientY }: PointerEvent): Tap {
  const element = target instanceof Element ? target : null;
  return {
    layer: element?.closest("[data-step], [data-route]") ?? null,
    isBack: !!element?.closest("[data-back]"),
    at: timeStamp,
    x: clientX,
    y: clientY,
  };
}

function isDouble({ detail, pointerType }: PointerEvent, first: Tap, second: Tap): boolean {
  if (pointerType === "mouse") return detail > 1;
  const distance = Math.hypot(second.x - first.x, second.y - first.y);
  return second.at - first.at < doubleWithin.ms && distance < doubleWithin.pixels;
}

/** While a page comes or is drawn aside, the one beneath takes no taps either. A leaving sheet would let them through. */
function meetsMotion({ target, clientX, clientY }: PointerEvent): boolean {
  const moving = target instanceof Element && target.closest("[data-route][data-motion=in], main[data-motion=out]");
  if (moving || document.querySelector("main:is([data-motion=in], [data-motion=pulled])")) return true;
  const leaving = document.querySelectorAll("section[data-motion=out] > :last-child");
  return [...leaving].some((element) => {
    const { left, top, bottom } = element.getBoundingClientRect();
    return clientX >= left && clientY >= top && clientY <= bottom;
  });
}
