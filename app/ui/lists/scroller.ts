import { createContext, type RefObject, useContext } from "react";

/** The element that scrolls the lists inside. `PullToRefresh` provides its own. */
export const ScrollerContext = createContext<RefObject<HTMLElement | null> | null>(null);

/** Returns the element that scrolls this list; the list itself doesn't scroll. */
export function useScroller(): RefObject<HTMLElement | null> {
  const scroller = useContext(ScrollerContext);
  if (!scroller) throw new Error("not inside a scrolling element");
  return scroller;
}
