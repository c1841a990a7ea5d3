import RefreshIcon from "icon:arrow-clockwise-bold";
import { type ReactNode, type RefObject, useRef, useState } from "react";
import { delay } from "@/core/clock";
import { type Page, usePage } from "@/core/page";
import { Spinner } from "../buttons/Button";
import { usePull } from "../gestures/usePull";
import { ScrollerContext } from "../lists/scroller";
import { scaleRadius } from "../scale";

interface PullToRefreshProps {
  /** Called when the page is pulled down. If it returns a promise, the spinner stays until the promise settles. */
  onRefresh: () => unknown;
  children: ReactNode;
  /** Gets the scrolling element, for bars above the page, for example. The lists on the page find it themselves. */
  scrollRef?: RefObject<HTMLDivElement | null>;
}

/** The ids of pages that are reloading because the user has pulled them down. */
const pulledPages = new Set<number>();
export const isPulled = (page: Page) => pulledPages.has(page.id);

/** A scrolling page that reloads when it is pulled down at its top. */
export function PullToRefresh({ onRefresh, children, scrollRef }: PullToRefreshProps) {
  const page = usePage();
  const own = useRef<HTMLDivElement>(null);
  const scroller = scrollRef ?? own;
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [pulled, setPulled] = useState(0);
  const refresh = async () => {
    setIsRefreshing(true);
    pulledPages.add(page.id);
    // show the spinner for half a second at least, so that the user notices a fast reload, too
    await Promise.allSettled([onRefresh(), delay(500)]);
    pulledPages.delete(page.id);
    setIsRefreshing(false);
  };
  usePull(scroller, {
    direction: "down",
    // a touch on a slider would also change its value
    canStart: ({ target }, element) => element.scrollTop <= 0 && !isSlider(target),
    onPull: setPulled,
    onRelease(distance) {
      setPulled(0);
      if (distance * resistance >= restingDepth) void refresh();
    },
  });
  const depth = isRefreshing ? restingDepth : Math.min(pulled * resistance, deepest);

  return (
    <div className="relative flex min-h-0 flex-1 flex-col overflow-hidden">
      <div
        className={`pointer-events-none absolute inset-x-0 z-10 -mt-48 flex justify-center ${depth ? "" : "opacity-0"} ${pulled ? "" : "transition duration-200 ease-out"}`}
        style={{ top: beneathTabs, transform: `translateY(${scaleRadius(depth)})` }}
      >
        <span className="flex size-36 items-center justify-center rounded-full bg-white text-brand shadow-card">
          {isRefreshing ? (
            <Spinner />
          ) : (
            <span className="flex" style={{ rotate: `${depth * 4}deg`, opacity: Math.min(1, depth / restingDepth) }}>
              <RefreshIcon className="size-18" />
            </span>
          )}
        </span>
      </div>
      <div ref={scroller} className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-y-contain *:shrink-0">
        <ScrollerContext value={scroller}>{children}</ScrollerContext>
      </div>
    </div>
  );
}

const isSlider = (target: EventTarget) => target instanceof HTMLInputElement && target.type === "range";

/** The spinner comes out from below the tabs, if the page has any. */
const beneathTabs = "var(--tabs-head, 0px)";
const resistance = 0.6;
const restingDepth = 72;
const deepest = 104;
