import { type RefObject, useEffect, useEffectEvent } from "react";

interface Pull {
  direction: "down" | "right";
  /** Whether a finger that comes down here may pull. */
  canStart: (touch: Touch, element: HTMLElement) => boolean;
  onPull: (distance: number, element: HTMLElement) => void;
  onRelease: (distance: number, element: HTMLElement) => void;
}

/** Follows a finger that pulls an element in one direction. A gesture that begins otherwise stays the browser's. */
export function usePull(ref: RefObject<HTMLElement | null>, { direction, ...pull }: Pull) {
  const canStart = useEffectEvent(pull.canStart);
  const onPull = useEffectEvent(pull.onPull);
  const onRelease = useEffectEvent(pull.onRelease);

  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    let start: Touch | undefined;
    /** Null until the finger has begun to pull. */
    let distance: number | null = null;
    let touched = new AbortController();

    const press = ({ touches: [touch, second], target }: TouchEvent) => {
      // one more finger changes nothing: the first still has to let go of what it pulls
      if (distance !== null) return;
      // who has enlarged the page moves it about
      const isEnlarged = (window.visualViewport?.scale ?? 1) > 1;
      start = touch && !second && !isEnlarged && canStart(touch, element) ? touch : undefined;
      touched.abort();
      touched = new AbortController();
      // What the finger lies on may vanish meanwhile, as a page that was still loading. Only that hears of it then.
      if (start && target instanceof Element) follow(target, touched.signal, () => !target.isConnected);
    };
    const move = (event: TouchEvent) => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      const right = touch.clientX - start.clientX;
      const down = touch.clientY - start.clientY;
      const [along, across] = direction === "down" ? [down, right] : [right, down];
      if (distance === null && (along < Math.abs(across) || !event.cancelable)) {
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
    // the system has taken the gesture over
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
