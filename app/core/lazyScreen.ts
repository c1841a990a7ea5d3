import { type ComponentType, createElement, type FunctionComponent, useEffect, useState } from "react";
import { isNative } from "@/platform/runtime";
import { logError } from "./log";

/** A screen whose code comes apart from what the app starts with. */
export type LazyScreen<P> = FunctionComponent<P> & HasCode;
interface HasCode {
  readonly fetchCode: () => Promise<void>;
}

const all: HasCode[] = [];

/**
 * A screen whose code is fetched ahead, or at the latest when it is opened; `Waiting` stands for it until then. It appears
 * in the moment its code is there; React's own `lazy` holds screens back for up to 300 ms, lest they flicker.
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
            throw error; // for the boundary around the page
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
 * Fetches the code of all screens one after the other, whenever the app is idle or a finger comes down, so that a page
 * stands at once when it is opened. Not without a connection: some browsers never ask again for code that failed once.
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

/** iOS does not tell when it is idle. */
const requestIdleCallback = globalThis.requestIdleCallback ?? ((callback: () => void) => setTimeout(callback, 200));
