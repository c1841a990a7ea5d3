import { useEffect } from "react";

/**
 * Two taps so close in time and place are a double one. Phones, unlike mice, don't count them. Nobody reads in half a
 * second what the first has opened.
 */
const doubleWithin = { ms: 500, pixels: 40 };

/**
 * A tap belongs to what the finger aimed at. The second of a double one belongs to the layer of the first, not to what
 * that has opened or uncovered; and what still moves takes no taps, nor lets any through. Only on the back arrow does each
 * quick tap count. A page that shows one step after the other marks them with `data-step`: they are layers, too.
 */
export function useOwnTaps() {
  useEffect(() => {
    let last: Tap | undefined;
    const isStray = (event: MouseEvent, tap: Tap) => {
      const isOneMoreBack = tap.isBack && last?.isBack;
      const isForeign = last && tap.layer !== last.layer && isDouble(event, last, tap);
      return !isOneMoreBack && (isForeign || meetsMotion(event));
    };
    const checkTap = (event: MouseEvent) => {
      if (!event.detail) return; // from the keyboard
      const tap = tapOf(event);
      if (isStray(event, tap)) {
        event.preventDefault();
        event.stopPropagation();
        return;
      }
      last = tap;
      // a page that leaves has done with its arrow: the tap is for the one that lies there now
      if (tap.isBack && tap.layer?.matches("main[data-motion=out]")) {
        document.querySelector<HTMLElement>("[data-on-top] [data-back]")?.click();
      }
    };
    // else a field that has opened meanwhile would lose the focus, and with it the keyboard
    const checkPress = (event: MouseEvent) => {
      if (isStray(event, tapOf(event))) event.preventDefault();
    };
    addEventListener("mousedown", checkPress, true);
    addEventListener("click", checkTap, true);
    return () => {
      removeEventListener("mousedown", checkPress, true);
      removeEventListener("click", checkTap, true);
    };
  }, []);
}

interface Tap {
  readonly layer: Element | null;
  readonly isBack: boolean;
  readonly at: number;
  readonly x: number;
  readonly y: number;
}
function tapOf({ target, timeStamp, clientX, clientY }: MouseEvent): Tap {
  const element = target instanceof Element ? target : null;
  return {
    layer: element?.closest("[data-step], [data-route]") ?? null,
    isBack: !!element?.closest("[data-back]"),
    at: timeStamp,
    x: clientX,
    y: clientY,
  };
}

function isDouble(event: MouseEvent, first: Tap, second: Tap): boolean {
  if (second.at - first.at >= doubleWithin.ms) return false;
  if (event instanceof PointerEvent && event.pointerType === "mouse") return event.detail > 1;
  return Math.hypot(second.x - first.x, second.y - first.y) < doubleWithin.pixels;
}

/** While a page comes or is drawn aside, the one beneath takes no taps either. A leaving sheet would let them through. */
function meetsMotion({ target, clientX, clientY }: MouseEvent): boolean {
  const moving = target instanceof Element && target.closest("[data-route][data-motion=in], main[data-motion=out]");
  if (moving || document.querySelector("main:is([data-motion=in], [data-motion=pulled])")) return true;
  const leaving = document.querySelectorAll("section[data-motion=out] > :last-child");
  return [...leaving].some((element) => {
    const { left, top, bottom } = element.getBoundingClientRect();
    return clientX >= left && clientY >= top && clientY <= bottom;
  });
}
