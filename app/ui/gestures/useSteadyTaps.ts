import { useEffect } from "react";

/**
 * How far a finger may move during a tap, in pixels. Android reports movements from 8 pixels on, and a gesture has to take
 * over at the first of them.
 */
const tapSlack = 7;

/**
 * Hides the small movements of a tapping finger from pages. Android does this by itself. iPhones report each movement:
 * if a gesture, such as pulling the page down, reacts to it, the tap is lost.
 */
export function useSteadyTaps() {
  useEffect(() => {
    /** Where the tap began. Undefined once the finger has moved further, or while there are several fingers. */
    let start: { x: number; y: number } | undefined;
    const press = ({ touches: [touch, second] }: TouchEvent) => {
      start = touch && !second ? { x: touch.clientX, y: touch.clientY } : undefined;
    };
    const move = (event: TouchEvent) => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      if (Math.hypot(touch.clientX - start.x, touch.clientY - start.y) > tapSlack) start = undefined;
      else event.stopPropagation();
    };
    const stop = new AbortController();
    const options = { capture: true, passive: true, signal: stop.signal };
    addEventListener("touchstart", press, options);
    addEventListener("touchmove", move, options);
    return () => stop.abort();
  }, []);
}
