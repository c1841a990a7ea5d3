import { type ComponentType, createElement, type FunctionComponent, useEffect, useState } from "react";
import { isNative } from "@/platform/runtime";
import { logError } from "./log";

/** A screen whose code is not part of the bundle that the app starts with. */
type LazyScreen<P> = FunctionComponent<P> & HasCode;
interface HasCode {
  readonly fetchCode: () => Promise<void>;
}

const all: HasCode[] = [];

/**
 * Creates a screen whose code is loaded ahead of time, or at the latest when the screen is opened. `Waiting` is shown
 * until the code is there. React's own `lazy` would delay the screen by up to 300 ms, to avoid flickering.
 */
export function lazyScreen<P extends object>(
  load: () => Promise<{ default: ComponentType<P> }>,
  Waiting: ComponentType = () => null,
): LazyScreen<P> {
  let Screen: ComponentType<P> | undefined;
  const fetchCode = async () => {
    Screen ??= (await load()).default;
  };

  function Lazy(properties: P) {
    const [, redraw] = useState(false);
    useEffect(() => {
      if (Screen) return;
      fetchCode().then(
        () => redraw(true),
        (error) =>
          redraw(() => {
            throw error; // for the error boundary around the page
          }),
      );
    }, []);
    return Screen ? createElement(Screen, properties) : createElement(Waiting);
  }
  const screen = Object.assign(Lazy, { fetchCode });
  all.push(screen);
  return screen;
}

/**
 * Loads the code of all screens created so far, one after the other, whenever the app is idle or the user touches the
 * display, so that pages open at once. Pauses while a browser is offline: some browsers never request code again that
 * failed to load.
 */
export function fetchAhead(first: readonly HasCode[]) {
  const waiting = new Set([...first, ...all]);
  const fetchNext = () => {
    if (!isNative && !navigator.onLine) return;
    const [next] = waiting;
    if (!next) return removeEventListener("pointerdown", fetchNext);
    waiting.delete(next);
    next.fetchCode().then(whenIdle, (error) => logError("fetchAhead", error));
  };
  const whenIdle = () => void requestIdleCallback(fetchNext);
  addEventListener("pointerdown", fetchNext, { passive: true });
  whenIdle();
}

/** iOS has no `requestIdleCallback`. */
const requestIdleCallback = globalThis.requestIdleCallback ?? ((callback: () => void) => setTimeout(callback, 200));
