import type { RefObject } from "react";
import type { Entry } from "@/core/navigator";
import { usePull } from "./usePull";

const edgeWidth = 24;
const farEnough = 0.35;

/** A finger that starts at the left edge draws the page aside, and with it far enough the user goes back. */
export function useSwipeBack(layer: RefObject<HTMLElement | null>, { page, isOn }: { page: Entry; isOn: boolean }) {
  usePull(layer, {
    direction: "right",
    canStart: ({ clientX }, element) => isOn && clientX - element.getBoundingClientRect().left < edgeWidth,
    onPull(distance, element) {
      element.style.translate = `${distance}px`;
      element.dataset.drawnAside = ""; // the page beneath shows
    },
    onRelease(distance, element) {
      if (distance > farEnough * element.offsetWidth) page.back();
      // a page that stays, because it asks first, slides back
      element.animate([{ translate: `${distance}px` }, { translate: "0px" }], 200);
      element.style.translate = "";
      delete element.dataset.drawnAside;
    },
  });
}
