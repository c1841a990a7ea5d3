import { useEffect } from "react";

/**
 * Keeps the place of users with a keyboard or a screen reader when the element they have just used disappears. The
 * focus moves to what has replaced it, such as the next row of a list, the next step of a form, or the content that a
 * retry has loaded.
 */
export function useKeptFocus() {
  useEffect(() => {
    let used: Used | null = null;
    const follow = ({ target }: FocusEvent) => {
      if (target instanceof HTMLElement) used = usedNow(target);
    };
    // a tap on an empty area removes the focus on purpose, so it is not restored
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
 * On iPhones, a tap only focuses text fields and elements with a `tabindex`. This adds a `tabindex` to the tapped
 * button, link or field, so that it gets the focus as on Android.
 */
function letTapFocus({ target }: MouseEvent) {
  if (!(target instanceof Element)) return;
  const used = target.closest<HTMLElement>("button, a[href], input") ?? target.closest("label")?.control;
  if (used && !used.hasAttribute("tabindex")) used.tabIndex = 0;
}

/** Some elements, such as pickers and code fields, show a focus ring only while the user moves with the Tab key. */
const showRings = (isWanted: boolean) => document.documentElement.toggleAttribute("data-tabbing", isWanted);

const hasFocus = () => document.activeElement !== null && document.activeElement !== document.body;

/**
 * Returns where the focus goes if the element is still there but can't be used any more: to the visible step, or to the
 * element around the disabled part. Returns null if the focus can stay where it is.
 */
function placeAround(element: HTMLElement): Element | null {
  const isLeft = hasFocus() && element !== document.activeElement;
  const resting = isLeft ? null : element.closest(":disabled, [inert]:not([data-route])");
  return stepAfter(element) ?? resting?.parentElement ?? null;
}

/**
 * Returns the visible step if the element is on a hidden step. This is for pages whose steps all stay mounted: their
 * hidden steps are inert.
 */
function stepAfter(element: HTMLElement): Element | null {
  const step = element.closest("[data-step][inert]");
  return step?.parentElement?.querySelector(":scope > [data-step]:not([inert])") ?? null;
}

/**
 * An element that has or had the focus. `end` is the place right after the element. The browser keeps this place up to
 * date while elements around it are added and removed.
 */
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

/**
 * Returns the element itself or, if it was removed, the element that is now in its place: its replacement or the next
 * element, otherwise the element before or the parent.
 */
export function placeNow({ element, end: { startContainer, startOffset } }: Used): Element | null {
  if (element.isConnected) return element;
  const { childNodes } = startContainer;
  const near = [childNodes[startOffset], childNodes[startOffset - 1], startContainer];
  return near.find((node) => node instanceof Element) ?? null;
}

/**
 * Moves the focus to this element, or to the closest element around it that can have the focus. If the element is on no
 * page or sheet, the top layer gets the focus.
 */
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
