import { createContext, useContext, useEffect, useLayoutEffect, useMemo, useRef } from "react";
import type { Entry } from "./navigator";

/** What a component can know of the page, sheet or tab that it stands on. */
export type Page = Pick<
  Entry,
  "id" | "name" | "place" | "isOpen" | "isOnTop" | "isCovered" | "close" | "back" | "onBack" | "onUncover"
>;
export const PageContext = createContext<Page | null>(null);

/** The page or sheet that this component stands on: `usePage().close(result)` closes this very one. */
export function usePage(): Page {
  const page = useContext(PageContext);
  if (!page) throw new Error("not on a page");
  return page;
}

/**
 * Takes over "back" for this page: the header's arrow, the Android key, the swipe, Escape and the browser's button.
 * Answer true when that was all; otherwise the page closes as usual.
 */
export function useBack(handler: () => boolean | void) {
  const page = usePage();
  const current = useRef(handler);
  // before the page is seen, so that no press comes too early
  useLayoutEffect(() => {
    current.current = handler;
  });
  useLayoutEffect(() => page.onBack(() => current.current() === true), [page]);
}

/**
 * "Back" waits for the end of what runs: a request that moves money, or another whose end nobody may miss. Whoever left
 * would not know whether he has paid.
 */
export function useBackWaits(isRunning: boolean) {
  useBack(() => isRunning);
}

/**
 * Hands something to a page that opens, which no address can carry:
 *
 *     const tapped = handedOver<OrderModel>();
 *     tapped.to(pushNamedRoute("transaction", { transaction_id }).entry, order);
 *     const order = tapped.at(usePage()); // nothing after a link or a reload
 */
export function handedOver<T>() {
  const things = new WeakMap<object, T>();
  return {
    to: (page: Pick<Page, "id">, thing: T) => void things.set(page, thing),
    at: (page: Pick<Page, "id">): T | undefined => things.get(page),
  };
}

/** The page as a tab of it sees it: a hidden tab rests as a covered page does. Give it to a `PageContext`. */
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
