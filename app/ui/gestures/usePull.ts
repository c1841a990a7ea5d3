import { type RefObject, useEffect, useEffectEvent } from "react";

interface Pull {
  direction: "down" | "right";
  /** Returns whether the user can start to pull with this touch. */
  canStart: (touch: Touch, element: HTMLElement) => boolean;
  onPull: (distance: number, element: HTMLElement) => void;
  onRelease: (distance: number, element: HTMLElement) => void;
}

/** Lets the user pull an element in one direction. The browser handles gestures that start in another direction. */
export function usePull(ref: RefObject<HTMLElement | null>, { direction, ...pull }: Pull) {
  const canStart = useEffectEvent(pull.canStart);
  const onPull = useEffectEvent(pull.onPull);
  const onRelease = useEffectEvent(pull.onRelease);

  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    // not the `Touch` itself: iPhones may use the same object again for the next event
    let start: { x: number; y: number } | undefined;
    /** Null until the finger has begun to pull. */
    let distance: number | null = null;
    let touched = new AbortController();

    const press = ({ touches: [touch, second], target }: TouchEvent) => {
      // a further finger changes nothing, since the first finger is still pulling
      if (distance !== null) return;
      // on a zoomed page, a finger moves the visible part of the page
      const isEnlarged = (window.visualViewport?.scale ?? 1) > 1;
      const isStart = touch && !second && !isEnlarged && canStart(touch, element);
      start = isStart ? { x: touch.clientX, y: touch.clientY } : undefined;
      touched.abort();
      touched = new AbortController();
      // The touched element may be removed during the touch, for example a skeleton. Then only that element gets the
      // events.
      if (start && target instanceof Element) follow(target, touched.signal, () => !target.isConnected);
    };
    const move = (event: TouchEvent) => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      const right = touch.clientX - start.x;
      const down = touch.clientY - start.y;
      const [along, across] = direction === "down" ? [down, right] : [right, down];
      // An iPhone's system takes over quick movements. To the right it scrolls something, but at the top of a page it can
      // only stretch the page.
      const isScroll = direction === "right" && !event.cancelable;
      if (distance === null && (along < Math.abs(across) || isScroll)) {
        start = undefined;
        return;
      }
      event.preventDefault();
      distance = Math.max(0, along);
      onPull(distance, element);
    };
    const release = (pulled = distance) => {
      if (pulled !== null) onRelease(pulled, element);
      start = undefined;
      distance = null;
    };
    // for when the system has taken over the gesture
    const giveUp = () => release(distance === null ? null : 0);

    const follow = (target: Element, signal: AbortSignal, isHeard = () => true) => {
      const hear = (event: Event) => event instanceof TouchEvent && isHeard() && move(event);
      target.addEventListener("touchmove", hear, { passive: false, signal });
      target.addEventListener("touchend", () => isHeard() && release(), { signal });
      target.addEventListener("touchcancel", () => isHeard() && giveUp(), { signal });
    };
    const stop = new AbortController();
    const { signal } = stop;
    element.addEventListener("touchstart", press, { passive: true, signal });
    follow(element, signal);
    return () => stop.abort();
  }, [ref, direction]);
}
