import {
  type ComponentProps,
  createContext,
  type ReactNode,
  type TouchEvent,
  use,
  useEffect,
  useLayoutEffect,
  useRef,
} from "react";
import { type Page, usePage } from "@/core/page";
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
  const collapse = useRef<Collapse>(undefined);
  collapse.current ??= new Collapse();
  const { current: tops } = collapse;
  useEffect(() => (frame.current && cover.current ? tops.watch(frame.current, cover.current) : undefined), [tops]);
  useEffect(() => tops.align());
  return (
    <div
      ref={frame}
      onPointerDownCapture={() => tops.align()}
      className="relative flex min-h-0 flex-1 flex-col overflow-hidden"
    >
      <div ref={cover} {...useFingerFor(tops)} className="absolute inset-x-0 top-0 z-20 bg-white">
        <div>{head}</div>
        <TabBar {...tabs} color={color} />
      </div>
      <CollapseContext value={tops}>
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

/** How far the head has gone, in pixels. It moves with the page on show, and the pinned bars with it. */
class Collapse {
  #away = 0;
  #headHeight = 0;
  #cover?: HTMLElement;
  readonly #bars = new Set<HTMLElement>();
  readonly #tabs = new Map<HTMLElement, Page>();

  watch(frame: HTMLElement, cover: HTMLElement) {
    this.#cover = cover;
    const measure = () => {
      this.#headHeight = cover.firstElementChild?.getBoundingClientRect().height ?? 0;
      frame.style.setProperty("--tabs-head", `${cover.getBoundingClientRect().height}px`);
      frame.style.setProperty("--tabs-reach", `${frame.clientHeight + this.#headHeight}px`);
      this.#move(Math.min(this.#away, this.#headHeight));
    };
    const observer = new ResizeObserver(measure);
    for (const element of [frame, cover]) observer.observe(element);
    measure();
    return () => observer.disconnect();
  }

  follow(scroller: HTMLElement, tab: Page) {
    let last = scroller.scrollTop;
    const scroll = () => {
      const top = Math.max(0, scroller.scrollTop);
      const down = Math.max(0, top - last);
      last = top;
      if (!tab.isCovered) this.#move(Math.min(this.#headHeight, top, this.#away + down));
    };
    this.#tabs.set(scroller, tab);
    this.align();
    scroller.addEventListener("scroll", scroll, { passive: true });
    return () => {
      this.#tabs.delete(scroller);
      scroller.removeEventListener("scroll", scroll);
    };
  }

  pin(bar: HTMLElement) {
    this.#bars.add(bar);
    this.#move(this.#away);
    return () => void this.#bars.delete(bar);
  }

  /** No tab that comes into sight has a gap where the head was. */
  align() {
    for (const scroller of this.#tabs.keys()) {
      if (scroller.scrollTop < Math.floor(this.#away)) scroller.scrollTop = this.#away;
    }
  }

  get shown(): HTMLElement | undefined {
    return [...this.#tabs].find(([, tab]) => !tab.isCovered)?.[0];
  }

  /** The page feels the finger as if it lay there. */
  hand({ nativeEvent: { type, touches, changedTouches } }: TouchEvent) {
    const fingers = { touches: Array.from(touches), changedTouches: Array.from(changedTouches) };
    this.shown?.dispatchEvent(new window.TouchEvent(type, { ...fingers, cancelable: true }));
  }

  #move(away: number) {
    this.#away = away;
    if (this.#cover) this.#cover.style.transform = `translateY(${-away}px)`;
    // a variable would have the whole page styled anew with every frame
    for (const bar of this.#bars) bar.style.top = `calc(var(--tabs-head) - ${away}px)`;
  }
}
const CollapseContext = createContext<Collapse | null>(null);

/** The head lies above the pages: a finger or a wheel on it moves the one beneath, or pulls it down to reload. */
function useFingerFor(tops: Collapse) {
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
    onWheel: ({ deltaY }: { deltaY: number }) => tops.shown?.scrollBy({ top: deltaY }),
    onTouchStart: (event: TouchEvent) => {
      moveTo(event);
      tops.hand(event);
    },
    onTouchMove: (event: TouchEvent) => {
      tops.shown?.scrollBy({ top: moveTo(event) });
      tops.hand(event);
    },
    onTouchEnd: (event: TouchEvent) => {
      tops.hand(event);
      const { timeStamp } = event;
      const { at, speed } = finger.current;
      if (timeStamp - at < 50) tops.shown?.scrollBy({ top: speed * 250, behavior: "smooth" });
    },
  };
}
