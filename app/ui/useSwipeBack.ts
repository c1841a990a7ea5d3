import type { RefObject } from "react";
import type { Entry } from "@/core/navigator";
import { usePull } from "./usePull";

const edgeWidth = 24;
const farEnough = 0.35;
const returnMs = 200;

interface SwipeBack {
  page: Entry;
  isOn: boolean;
  /** The finger has begun to draw the page aside, and the one beneath shows. */
  onPull: () => void;
  /** The page has come back to its place. */
  onReturn: () => void;
}

/** A finger that starts at the left edge draws the page aside, and with it far enough the user goes back. */
export function useSwipeBack(layer: RefObject<HTMLElement | null>, { page, isOn, onPull, onReturn }: SwipeBack) {
  usePull(layer, {
    direction: "right",
    canStart: ({ clientX }, element) =>
      isOn && !page.hidesBeneath && clientX - element.getBoundingClientRect().left < edgeWidth,
    onPull(distance, element) {
      // it has been left since the finger came down, or lies beneath something else
      if (!page.isOnTop) return;
      if (!element.style.translate) onPull();
      element.style.translate = `${distance}px`;
    },
    onRelease(distance, element) {
      if (page.isOnTop && distance > farEnough * element.offsetWidth) page.back();
      // it leaves from where the finger has let it go
      if (!page.isOpen || !element.style.translate) return;
      // a page that stays, because it asks first, slides back
      element.style.translate = "";
      element.animate([{ translate: `${distance}px` }, { translate: "0px" }], returnMs);
      // the next finger may have it already
      setTimeout(() => element.style.translate || onReturn(), returnMs);
    },
  });
}
