import { useEffect } from "react";

/**
 * Two taps within this time and distance are a double tap. For a mouse, the browser's count of clicks replaces the
 * distance. Nobody can read within half a second what the first tap has opened.
 */
const doubleWithin = { ms: 500, pixels: 40 };

/**
 * Ignores taps on something that the user has not aimed at. If the first tap of a double tap removes, covers or moves
 * the tapped button, the second tap doesn't count: it could hit another button that is now in this place. The tapped
 * button also moves if the tap closes the keyboard. A page or sheet takes no taps while it moves, and lets none
 * through. Repeated taps on the back arrow always count.
 */
export function useIgnoreStrayTaps() {
  useEffect(() => {
    let last: Tap | undefined;
    let isIgnored = false;
    const isStray = (event: MouseEvent, tap: Tap) => {
      const isOneMoreBack = tap.isBack && last?.isBack;
      const isForeign = last && tap.control !== last.control && isDouble(event, last, tap) && !isInPlace(last);
      return !isOneMoreBack && (isForeign || meetsMotion(event));
    };
    const checkTap = (event: MouseEvent) => {
      if (!event.detail) return; // from the keyboard or from code
      const tap = tapOf(event);
      isIgnored = isStray(event, tap);
      if (isIgnored) return ignore(event);
      last = tap;
      // the arrow belongs to a page that is already closing, so the tap is passed on to the page below
      if (tap.isBack && tap.control?.closest("main[data-motion=out]")) {
        document.querySelector<HTMLElement>("[data-on-top] [data-back]")?.click();
      }
    };
    // the browser sends this event after the second tap: a map would zoom, and a chat message open its menu
    const checkDoubleTap = (event: MouseEvent) => {
      if (isIgnored) ignore(event);
    };
    // otherwise, a stray tap would take the focus from a field on a page that has just opened, and close the keyboard
    const checkPress = (event: MouseEvent) => {
      if (isStray(event, tapOf(event))) event.preventDefault();
    };
    addEventListener("mousedown", checkPress, true);
    addEventListener("click", checkTap, true);
    addEventListener("dblclick", checkDoubleTap, true);
    return () => {
      removeEventListener("mousedown", checkPress, true);
      removeEventListener("click", checkTap, true);
      removeEventListener("dblclick", checkDoubleTap, true);
    };
  }, []);
}

function ignore(event: Event) {
  event.preventDefault();
  event.stopPropagation();
}

interface Tap {
  /** The tapped button or field, not the icon in it: icons may change with each tap. */
  readonly control: Element | null;
  readonly isBack: boolean;
  readonly at: number;
  readonly x: number;
  readonly y: number;
}
function tapOf({ target, timeStamp, clientX, clientY }: MouseEvent): Tap {
  const control = target instanceof Element ? controlOf(target) : null;
  return { control, isBack: !!control?.closest("[data-back]"), at: timeStamp, x: clientX, y: clientY };
}

/** Returns the button or field around an element, or the element itself if there is none. */
const controlOf = (element: Element) => element.closest("button, a, label") ?? element;

/** Returns whether the place of a tap still shows what was tapped. */
function isInPlace({ control, x, y }: Tap): boolean {
  const shown = document.elementFromPoint(x, y);
  return !!shown && controlOf(shown) === control;
}

function isDouble(event: MouseEvent, first: Tap, second: Tap): boolean {
  if (second.at - first.at >= doubleWithin.ms) return false;
  if (event instanceof PointerEvent && event.pointerType === "mouse") return event.detail > 1;
  return Math.hypot(second.x - first.x, second.y - first.y) < doubleWithin.pixels;
}

/**
 * Returns whether a tap hits a moving page or sheet. While a page slides in or is swiped aside, nothing else takes taps
 * either. A closing sheet would let taps through, so its area is checked, too.
 */
function meetsMotion({ target, clientX, clientY }: MouseEvent): boolean {
  const moving = target instanceof Element && target.closest("[data-route][data-motion=in], main[data-motion=out]");
  if (moving || document.querySelector("main:is([data-motion=in], [data-motion=pulled])")) return true;
  const leaving = document.querySelectorAll("section[data-motion=out] > :last-child");
  return [...leaving].some((element) => {
    const { left, top, bottom } = element.getBoundingClientRect();
    return clientX >= left && clientY >= top && clientY <= bottom;
  });
}
