import RefreshIcon from "icon:arrow-clockwise-bold";
import { type ReactNode, type RefObject, useRef, useState } from "react";
import { delay } from "@/core/clock";
import { type Page, usePage } from "@/core/page";
import { Spinner } from "./Button";
import { scaleRadius } from "./scale";
import { usePull } from "./usePull";

interface PullToRefreshProps {
  /** The spinner stays until the promise ends. */
  onRefresh: () => unknown;
  children: ReactNode;
  /** The scrolling element, for long lists and for bars that follow it. */
  scrollRef?: RefObject<HTMLDivElement | null>;
}

/** The pages that somebody has just pulled down, to see what is new. */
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
    // A reload that ends at once still shows that it took place.
    await Promise.allSettled([onRefresh(), delay(500)]);
    pulledPages.delete(page.id);
    setIsRefreshing(false);
  };
  usePull(scroller, {
    direction: "down",
    canStart: (_, element) => element.scrollTop <= 0,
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
        {children}
      </div>
    </div>
  );
}

/** It comes out from under what lies above the page. */
const beneathTabs = "var(--tabs-head, 0px)";
const resistance = 0.6;
const restingDepth = 72;
const deepest = 104;
