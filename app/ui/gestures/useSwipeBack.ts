import type { RefObject } from "react";
import type { Entry } from "@/core/navigator";
import { usePull } from "./usePull";

const edgeWidth = 24;
const farEnough = 0.35;
const returnMs = 200;

interface SwipeBack {
  page: Entry;
  isOn: boolean;
  /** Called when the user starts to swipe the page aside, so that the page below is shown. */
  onPull: () => void;
  /** Called when the page has moved back to its place. */
  onReturn: () => void;
}

/** Lets the user go back by swiping the page aside from its left edge. After a short swipe, the page moves back. */
export function useSwipeBack(layer: RefObject<HTMLElement | null>, { page, isOn, onPull, onReturn }: SwipeBack) {
  usePull(layer, {
    direction: "right",
    canStart: ({ clientX }, element) =>
      isOn && !page.hidesBeneath && clientX - element.getBoundingClientRect().left < edgeWidth,
    onPull(distance, element) {
      // the page may have been closed or covered since the touch began
      if (!page.isOnTop) return;
      if (!element.style.translate) onPull();
      element.style.translate = `${distance}px`;
    },
    onRelease(distance, element) {
      if (page.isOnTop && distance > farEnough * element.offsetWidth) page.back();
      // a closed page slides out from where the finger has released it
      if (!page.isOpen || !element.style.translate) return;
      // the page is still open after a short swipe, or if it asks the user first: it slides back
      element.style.translate = "";
      element.animate([{ translate: `${distance}px` }, { translate: "0px" }], returnMs);
      // the user may already have started the next swipe
      setTimeout(() => {
        if (!element.style.translate) onReturn();
      }, returnMs);
    },
  });
}
