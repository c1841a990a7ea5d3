import RefreshIcon from "icon:arrow-clockwise-bold";
import { type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import { delay } from "@/core/clock";
import { Spinner } from "./Button";
import { scaleRadius } from "./scale";

interface PullToRefreshProps {
  /** The spinner stays until the promise ends. */
  onRefresh: () => unknown;
  children: ReactNode;
  /** The scrolling element, for long lists and for bars that follow it. */
  scrollRef?: RefObject<HTMLDivElement | null>;
}

/** A scrolling page that reloads when it is pulled down at its top. */
export function PullToRefresh({ onRefresh, children, scrollRef }: PullToRefreshProps) {
  const own = useRef<HTMLDivElement>(null);
  const scroller = scrollRef ?? own;
  const [isRefreshing, setIsRefreshing] = useState(false);
  const pulled = usePull(scroller, async () => {
    setIsRefreshing(true);
    // A reload that ends at once still shows that it took place.
    await Promise.allSettled([onRefresh(), delay(500)]);
    setIsRefreshing(false);
  });
  const depth = isRefreshing ? restingDepth : Math.min(pulled * resistance, deepest);

  return (
    <div className="relative flex min-h-0 flex-1 flex-col overflow-hidden">
      <div
        className={`pointer-events-none absolute inset-x-0 -top-48 z-10 flex justify-center ${pulled ? "" : "transition-transform duration-200 ease-out"}`}
        style={{ transform: `translateY(${scaleRadius(depth)})` }}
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

const resistance = 0.6;
const restingDepth = 72;
const deepest = 104;

/** How far a finger has pulled the page down beyond its top; lets go as a refresh when that was far enough. */
function usePull(scroller: RefObject<HTMLElement | null>, onRefresh: () => void): number {
  const [pulled, setPulled] = useState(0);
  const refresh = useRef(onRefresh);
  useEffect(() => {
    refresh.current = onRefresh;
  });

  useEffect(() => {
    const element = scroller.current;
    if (!element) return;
    let start: Touch | undefined;
    let distance = 0;

    const press = ({ touches }: TouchEvent) => {
      start = touches.length === 1 && element.scrollTop <= 0 ? touches[0] : undefined;
    };
    const pull = (event: TouchEvent) => {
      const touch = event.touches[0];
      if (!start || !touch) return;
      const down = touch.clientY - start.clientY;
      const isSideways = Math.abs(touch.clientX - start.clientX) > Math.abs(down);
      // Sideways, upwards or already scrolling, the whole gesture is the browser's.
      if (!distance && (isSideways || down < 0 || !event.cancelable)) {
        start = undefined;
        return;
      }
      event.preventDefault();
      distance = Math.max(0, down);
      setPulled(distance);
    };
    const release = () => {
      if (distance * resistance >= restingDepth) refresh.current();
      start = undefined;
      distance = 0;
      setPulled(0);
    };

    const stop = new AbortController();
    const { signal } = stop;
    element.addEventListener("touchstart", press, { passive: true, signal });
    element.addEventListener("touchmove", pull, { passive: false, signal });
    element.addEventListener("touchend", release, { signal });
    element.addEventListener("touchcancel", release, { signal });
    return () => stop.abort();
  }, [scroller]);
  return pulled;
}
