import { useEffect } from "react";

/**
 * Whoever uses the app by keyboard or by ear keeps his place when what he has just used goes away: the focus passes to
 * what stands there now, such as the next line of a list, the next step of a form, or what a retry has brought.
 */
export function useKeptFocus() {
  useEffect(() => {
    let used: Used | null = null;
    const follow = ({ target }: FocusEvent) => {
      if (target instanceof HTMLElement) used = usedNow(target);
    };
    // whoever taps beside everything has left his place by himself
    const leave = () => {
      setTimeout(() => {
        if (used?.element.isConnected && !hasFocus()) used = null;
      });
    };
    const observer = new MutationObserver(() => {
      if (!used) return;
      const { element, focusVisible } = used;
      const place = element.isConnected ? placeAround(element) : hasFocus() ? null : placeNow(used);
      if (place) focusNear(place, focusVisible);
    });
    observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ["inert", "disabled"] });
    const stop = new AbortController();
    const { signal } = stop;
    document.addEventListener("mousedown", letTapFocus, { capture: true, signal });
    document.addEventListener("focusin", follow, { signal });
    document.addEventListener("focusout", leave, { signal });
    document.addEventListener("keydown", ({ key }) => key === "Tab" && showRings(true), { signal });
    document.addEventListener("pointerdown", () => showRings(false), { signal });
    return () => {
      observer.disconnect();
      stop.abort();
    };
  }, []);
}

/**
 * On iPhones a tap gives the focus to fields alone, and to what has a `tabindex` of its own. Here it is with what was used,
 * as everywhere else.
 */
function letTapFocus({ target }: MouseEvent) {
  if (!(target instanceof Element)) return;
  const used = target.closest<HTMLElement>("button, a[href], input") ?? target.closest("label")?.control;
  if (used && !used.hasAttribute("tabindex")) used.tabIndex = 0;
}

/** Pickers and codes have one only for those who go through the page by keyboard. */
const showRings = (isWanted: boolean) => document.documentElement.toggleAttribute("data-tabbing", isWanted);

const hasFocus = () => document.activeElement !== null && document.activeElement !== document.body;

/** What still stands there but can't be used any more would lose the focus to nobody: it passes to what is around. */
function placeAround(element: HTMLElement): Element | null {
  const isLeft = hasFocus() && element !== document.activeElement;
  const resting = isLeft ? null : element.closest(":disabled, [inert]:not([data-route])");
  return stepAfter(element) ?? resting?.parentElement ?? null;
}

/** Steps that slide are all there; those that don't show are inert. */
function stepAfter(element: HTMLElement): Element | null {
  const step = element.closest("[data-step][inert]");
  return step?.parentElement?.querySelector(":scope > [data-step]:not([inert])") ?? null;
}

/** What has got the focus, and the place behind it, which the browser keeps while things come and go around it. */
export interface Used {
  readonly element: HTMLElement;
  readonly end: Range;
  readonly focusVisible: boolean;
}

export function usedNow(element: HTMLElement): Used {
  const end = new Range();
  end.setStartAfter(element);
  return { element, end, focusVisible: element.matches(":focus-visible") };
}

/** The element itself or, once it was taken away, what has come in its place, the next one, or else the one before. */
export function placeNow({ element, end: { startContainer, startOffset } }: Used): Element | null {
  if (element.isConnected) return element;
  const { childNodes } = startContainer;
  const near = [childNodes[startOffset], childNodes[startOffset - 1], startContainer];
  return near.find((node) => node instanceof Element) ?? null;
}

/** Gives the focus to this place, or to the nearest around it that can have it. */
export function focusNear(place: Element, focusVisible?: boolean) {
  const isOnPage = place.closest("[data-route]");
  let element = isOnPage ? place : document.querySelector("[data-on-top]");
  for (; element instanceof HTMLElement; element = element.parentElement) {
    if (element.tabIndex < 0 && !element.hasAttribute("tabindex")) lendFocus(element);
    element.focus({ preventScroll: true, focusVisible });
    if (document.activeElement === element) return;
  }
}

function lendFocus(element: HTMLElement) {
  element.tabIndex = -1;
  element.addEventListener("blur", () => element.removeAttribute("tabindex"), { once: true });
}
