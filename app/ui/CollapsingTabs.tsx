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
  /** Scrolls away; the tabs beneath it stay. */
  head: ReactNode;
  color?: ComponentProps<typeof TabBar>["color"];
}

/**
 * Tabs under a head that scrolls away. Each tab keeps its own place, and the head stays where it is when they are turned.
 * What scrolls a tab's page begins with a `TabTop`, and may hold a `PinnedBar`, which then stops beneath the tabs.
 */
export function CollapsingTabs({ head, color, children, ...tabs }: CollapsingTabsProps) {
  const frame = useRef<HTMLDivElement>(null);
  const cover = useRef<HTMLDivElement>(null);
  const [collapse] = useState(() => new Collapse());
  useEffect(() => {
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

/** Keeps room for head and tabs at the top of what scrolls, which must be its parent. */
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
      {/* the head can be scrolled away above the shortest page */}
      <div className="absolute top-0 h-(--tabs-reach) w-px" />
    </div>
  );
}

/** Scrolls until it meets what stays above the page, as a list's filters do. */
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

/** The head lies above the pages: a finger or a wheel on it moves the one beneath, or pulls it down to reload. */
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
      collapse.hand(event.nativeEvent);
    },
    onTouchMove: (event: TouchEvent) => {
      collapse.shown?.scrollBy({ top: moveTo(event) });
      collapse.hand(event.nativeEvent);
    },
    onTouchCancel: (event: TouchEvent) => collapse.hand(event.nativeEvent),
    onTouchEnd: (event: TouchEvent) => {
      collapse.hand(event.nativeEvent);
      const { at, speed } = finger.current;
      // thrown, not laid down
      if (event.timeStamp - at < 50) collapse.shown?.scrollBy({ top: speed * 250, behavior: "smooth" });
    },
  };
}
