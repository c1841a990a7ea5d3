import type { Page } from "./journey";

/**
 * Taps a place, and returns the time stamp of the tap. With `moment`, the tap gets this time stamp, however slow the
 * machine is.
 */
export const tapAt = (page: Page, place: { x: number; y: number }, moment?: number) =>
  page.evaluate(
    ({ x, y, at }) => {
      const about = { clientX: x, clientY: y, detail: 1, pointerType: "touch", bubbles: true, cancelable: true };
      const tap = new PointerEvent("click", about);
      if (at) Object.defineProperty(tap, "timeStamp", { value: at });
      document.elementFromPoint(x, y)?.dispatchEvent(tap);
      return tap.timeStamp;
    },
    { ...place, at: moment },
  );
