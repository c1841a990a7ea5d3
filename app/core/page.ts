import { createContext, useContext, useEffect, useLayoutEffect, useMemo, useRef } from "react";
import type { Entry } from "./navigator";

/** What a component can know about the page, sheet or tab that contains it. */
export type Page = Pick<
  Entry,
  "id" | "name" | "place" | "isOpen" | "isOnTop" | "isCovered" | "close" | "back" | "onBack" | "onUncover"
>;
export const PageContext = createContext<Page | null>(null);

/** Returns the page or sheet that contains this component. `usePage().close(result)` closes exactly that layer. */
export function usePage(): Page {
  const page = useContext(PageContext);
  if (!page) throw new Error("not on a page");
  return page;
}

/**
 * Handles "back" for this page: the header's arrow, the Android key, the swipe, Escape and the browser's button. Return
 * true to keep the page open; otherwise it closes as usual.
 */
export function useBack(handler: () => boolean | void) {
  const page = usePage();
  const current = useRef(handler);
  // set before the page is painted, so that no early press is missed
  useLayoutEffect(() => {
    current.current = handler;
  });
  useLayoutEffect(() => page.onBack(() => current.current() === true), [page]);
}

/**
 * Blocks "back" while a request runs whose result the user must see, such as a payment: after leaving the page, the
 * user would not know whether they have paid.
 */
export function useBlockBack(isRunning: boolean) {
  useBack(() => isRunning);
}

/**
 * Hands a value to a page that is being opened, if the value can't be part of the address:
 *
 *     const tapped = pageData<OrderModel>();
 *     tapped.to(pushNamedRoute("transaction", { transaction_id }).entry, order);
 *     const order = tapped.at(usePage()); // undefined after a link or a reload
 */
export function pageData<T>() {
  const things = new WeakMap<object, T>();
  return {
    to: (page: Pick<Page, "id">, thing: T) => void things.set(page, thing),
    at: (page: Pick<Page, "id">): T | undefined => things.get(page),
  };
}

/** Returns the page as seen by one of its tabs: a hidden tab counts as covered. Pass it to a `PageContext`. */
export function useTabOfPage(isShown: boolean): Page {
  const page = usePage();
  const listeners = useRef(new Set<() => void>());
  const shown = useRef(isShown);
  const tab = useMemo(
    (): Page => ({
      id: page.id,
      name: page.name,
      get place() {
        return page.place;
      },
      get isOpen() {
        return page.isOpen;
      },
      get isOnTop() {
        return page.isOnTop && shown.current;
      },
      get isCovered() {
        return page.isCovered || !shown.current;
      },
      close: (result) => page.close(result),
      back: () => page.back(),
      onBack: (handler) => page.onBack(() => shown.current && handler()),
      onUncover(listener) {
        const stop = page.onUncover(() => {
          if (shown.current) listener();
        });
        listeners.current.add(listener);
        return () => {
          stop();
          listeners.current.delete(listener);
        };
      },
    }),
    [page],
  );

  useEffect(() => {
    if (shown.current === isShown) return;
    shown.current = isShown;
    if (isShown && !page.isCovered) for (const listener of [...listeners.current]) listener();
  }, [isShown, page]);
  return tab;
}
