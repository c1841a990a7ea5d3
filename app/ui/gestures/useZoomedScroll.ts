import { type RefObject, useEffect, useState } from "react";

/**
 * Lets the user zoom the content of a scrolling element with two fingers or a double tap, around the touched point. The
 * CSS variable `--zoom` follows the fingers. The returned zoom changes after the gesture, for content that must be
 * drawn again.
 */
export function useZoomedScroll(scroller: RefObject<HTMLElement | null>): number {
  const [settled, setSettled] = useState(1);
  useEffect(() => {
    const box = scroller.current;
    if (!box) return;
    const stop = new AbortController();
    const { signal } = stop;
    let zoom = 1;
    let lastGap = 0;
    const zoomTo = (wanted: number, { clientX, clientY }: Spot) => {
      const { left, top } = box.getBoundingClientRect();
      const [x, y] = [clientX - left, clientY - top];
      const next = Math.min(Math.max(wanted, 1), most);
      const growth = next / zoom;
      const place = { left: (box.scrollLeft + x) * growth - x, top: (box.scrollTop + y) * growth - y };
      zoom = next;
      box.style.setProperty("--zoom", String(zoom));
      box.scrollTo({ ...place, behavior: "instant" });
    };
    zoomTo(1, { clientX: 0, clientY: 0 });

    const pinch = (event: TouchEvent) => {
      const [one, other] = event.touches;
      if (!one || !other) return;
      // otherwise, the browser would zoom the whole page
      event.preventDefault();
      const gap = Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);
      const middle = { clientX: (one.clientX + other.clientX) / 2, clientY: (one.clientY + other.clientY) / 2 };
      if (lastGap) zoomTo((zoom * gap) / lastGap, middle);
      lastGap = gap;
    };
    const end = () => {
      lastGap = 0;
      setSettled(zoom);
    };
    const toggle = (event: MouseEvent) => {
      zoomTo(zoom > 1 ? 1 : doubleTapped, event);
      setSettled(zoom);
    };
    box.addEventListener("touchmove", pinch, { signal, passive: false });
    box.addEventListener("touchend", end, { signal });
    box.addEventListener("touchcancel", end, { signal });
    box.addEventListener("dblclick", toggle, { signal });
    return () => stop.abort();
  }, [scroller]);
  return settled;
}

type Spot = Pick<MouseEvent, "clientX" | "clientY">;
const doubleTapped = 2.5;
const most = 5;
