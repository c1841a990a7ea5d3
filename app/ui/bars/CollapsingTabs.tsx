import {
  type ComponentProps,
  createContext,
  type ReactNode,
  type TouchEvent,
  use,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { usePage } from "@/core/page";
import { Collapse } from "./collapse";
import { TabBar, TabPages } from "./tabs";

interface CollapsingTabsProps extends ComponentProps<typeof TabPages> {
  /** Scrolls away with the page, while the tab bar below it stays. */
  head: ReactNode;
  color?: ComponentProps<typeof TabBar>["color"];
}

/**
 * Tabs below a head that scrolls away. Each tab has its own scroll position, and the head doesn't move when the tab
 * changes. The scrolling element of each tab must begin with a `TabTop`. It may also hold a `PinnedBar`, which stops
 * below the tab bar.
 */
export function CollapsingTabs({ head, color, children, ...tabs }: CollapsingTabsProps) {
  const frame = useRef<HTMLDivElement>(null);
  const cover = useRef<HTMLDivElement>(null);
  const [collapse] = useState(() => new Collapse());
  // before the first frame, because the content would otherwise jump down from the top of the page
  useLayoutEffect(() => {
    if (frame.current && cover.current) return collapse.watch(frame.current, cover.current);
  }, [collapse]);
  useEffect(() => collapse.align());
  return (
    <div
      ref={frame}
      onPointerDownCapture={() => collapse.align()}
      className="relative flex min-h-0 flex-1 flex-col overflow-hidden"
    >
      <div ref={cover} {...useFingerFor(collapse)} className="absolute inset-x-0 top-0 z-20 bg-white">
        <div>{head}</div>
        <TabBar {...tabs} color={color} />
      </div>
      <CollapseContext value={collapse}>
        <TabPages {...tabs}>{children}</TabPages>
      </CollapseContext>
    </div>
  );
}

/** Reserves space for the head and the tab bar. The parent of `TabTop` must be the element that scrolls. */
export function TabTop() {
  const top = useRef<HTMLDivElement>(null);
  const collapse = use(CollapseContext);
  const tab = usePage();
  useEffect(() => {
    const scroller = top.current?.parentElement;
    return scroller && collapse ? collapse.follow(scroller, tab) : undefined;
  }, [collapse, tab]);
  return (
    <div ref={top} className="pointer-events-none relative h-(--tabs-head)">
      {/* makes even the shortest page long enough to scroll the head away */}
      <div className="absolute top-0 h-(--tabs-reach) w-px" />
    </div>
  );
}

/** Scrolls with the page until it reaches the tab bar, and stays there: for example, the filters of a list. */
export function PinnedBar({ children }: { children: ReactNode }) {
  const bar = useRef<HTMLDivElement>(null);
  const collapse = use(CollapseContext);
  useLayoutEffect(() => (bar.current ? collapse?.pin(bar.current) : undefined), [collapse]);
  return (
    <div ref={bar} className="sticky top-0 z-10 bg-white">
      {children}
    </div>
  );
}

const CollapseContext = createContext<Collapse | null>(null);

/** Lets the user scroll the visible tab, or pull it down to reload, from the head above it. */
function useFingerFor(collapse: Collapse) {
  const finger = useRef({ y: 0, at: 0, speed: 0 });
  const moveTo = ({ touches, timeStamp: at }: TouchEvent) => {
    const touch = touches[0];
    if (!touch) return 0;
    const { y, at: before } = finger.current;
    const up = y - touch.clientY;
    finger.current = { y: touch.clientY, at, speed: up / Math.max(1, at - before) };
    return up;
  };
  return {
    onWheel: ({ deltaY }: { deltaY: number }) => collapse.shown?.scrollBy({ top: deltaY }),
    onTouchStart: (event: TouchEvent) => {
      moveTo(event);
      // `moveTo` has measured the distance from the previous touch, which says nothing about this finger's speed
      finger.current.speed = 0;
      collapse.forwardTouch(event.nativeEvent);
    },
    onTouchMove: (event: TouchEvent) => {
      collapse.shown?.scrollBy({ top: moveTo(event) });
      collapse.forwardTouch(event.nativeEvent);
    },
    onTouchCancel: (event: TouchEvent) => collapse.forwardTouch(event.nativeEvent),
    onTouchEnd: (event: TouchEvent) => {
      collapse.forwardTouch(event.nativeEvent);
      const { at, speed } = finger.current;
      // the finger was still moving when it was lifted, so the page scrolls on
      if (event.timeStamp - at < 50) collapse.shown?.scrollBy({ top: speed * 250, behavior: "smooth" });
    },
  };
}
