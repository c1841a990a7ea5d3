import { type KeyboardEvent, type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import { PageContext, useTabOfPage } from "@/core/page";

interface TabsProps {
  labels: readonly string[];
  index: number;
  onChange: (index: number) => void;
}

const looks = {
  ink: { weight: "font-semibold", color: "text-ink", line: "bg-ink" },
  brand: { weight: "font-medium", color: "text-brand", line: "bg-brand" },
};

/** Tabs of equal width with a line below the selected tab. `TabPages` can show their pages. */
export function TabBar({ labels, index, onChange, color = "ink" }: TabsProps & { color?: keyof typeof looks }) {
  const look = looks[color];
  const move = (event: KeyboardEvent<HTMLElement>) => {
    const targets: Record<string, number> = {
      ArrowLeft: index - 1,
      ArrowRight: index + 1,
      Home: 0,
      End: labels.length - 1,
    };
    const next = targets[event.key];
    if (next === undefined || !(next in labels)) return;
    event.preventDefault();
    onChange(next);
    event.currentTarget.querySelectorAll("button")[next]?.focus();
  };
  return (
    <div role="tablist" onKeyDown={move} className="relative flex shrink-0 border-line border-b bg-white">
      {labels.map((label, tab) => (
        <button
          key={label}
          type="button"
          role="tab"
          aria-selected={tab === index}
          tabIndex={tab === index ? 0 : -1}
          onClick={() => onChange(tab)}
          className={`ring-inside h-44 min-w-0 flex-1 truncate px-4 text-14 transition-colors ${look.weight} ${tab === index ? look.color : "text-grey"}`}
        >
          {label}
        </button>
      ))}
      <span
        className={`absolute bottom-0 h-2 stands-out transition-transform duration-200 ease-out ${look.line}`}
        style={{ width: `${100 / labels.length}%`, transform: `translateX(${index * 100}%)` }}
      />
    </div>
  );
}

/**
 * The pages of the tabs, side by side. The user can swipe from page to page. A page is mounted when it is first shown,
 * and stays mounted while it is hidden. The swipe is the browser's own scrolling, so it feels as usual on the phone.
 */
export function TabPages({ labels, index, onChange, children }: TabsProps & { children: readonly ReactNode[] }) {
  const scroller = useRef<HTMLDivElement>(null);
  const [built, setBuilt] = useState<ReadonlySet<number>>(new Set([index]));
  const build = (...pages: number[]) => {
    if (pages.some((page) => !built.has(page))) setBuilt(new Set([...built, ...pages]));
  };
  build(index);

  /**
   * True after the user has touched the pages: a swipe may have begun. False while we scroll to a chosen page: then the
   * pages on the way are not mounted.
   */
  const isSwiping = useRef(false);
  const follow = () => {
    const { scrollLeft = 0, clientWidth = 0 } = scroller.current ?? {};
    if (!isSwiping.current || !clientWidth) return;
    const place = scrollLeft / clientWidth;
    build(Math.floor(place), Math.ceil(place));
    if (Math.round(place) !== index) onChange(Math.round(place));
  };
  const startSwipe = () => {
    isSwiping.current = true;
  };
  useScrollToPage(scroller, index, isSwiping);
  /**
   * Scrolls to the chosen page again, since the scrolling of a swipe can go on after the user has tapped another tab.
   */
  const end = () => {
    const { clientWidth = 0 } = scroller.current ?? {};
    if (!isSwiping.current) scroller.current?.scrollTo({ left: index * clientWidth });
  };

  return (
    <div
      ref={scroller}
      onPointerDown={startSwipe}
      onWheel={startSwipe}
      onScroll={follow}
      onScrollEnd={end}
      className="scrollbar-none flex min-h-0 flex-1 snap-x snap-mandatory overflow-x-auto overflow-y-hidden overscroll-x-contain scroll-smooth motion-reduce:scroll-auto"
    >
      {children.map((page, tab) => (
        <TabPanel key={labels[tab]} label={labels[tab]} isShown={tab === index}>
          {built.has(tab) && page}
        </TabPanel>
      ))}
    </div>
  );
}

function TabPanel({ label, isShown, children }: { label?: string; isShown: boolean; children: ReactNode }) {
  const tab = useTabOfPage(isShown);
  return (
    <div
      role="tabpanel"
      aria-label={label}
      inert={!isShown}
      className="flex w-full shrink-0 snap-start snap-always flex-col overflow-y-auto *:shrink-0"
    >
      <PageContext value={tab}>{children}</PageContext>
    </div>
  );
}

/** Scrolls smoothly to a newly chosen page. Jumps to the current page when the tabs are resized or shown again. */
function useScrollToPage(scroller: RefObject<HTMLElement | null>, index: number, isSwiping: RefObject<boolean>) {
  const chosen = useRef(index);
  useEffect(() => {
    const isNew = chosen.current !== index;
    chosen.current = index;
    const element = scroller.current;
    if (!element?.clientWidth) return;
    const isThere = Math.round(element.scrollLeft / element.clientWidth) === index;
    // a swipe that has led to this page ends by itself
    if (isThere && (isSwiping.current || !isNew)) return;
    isSwiping.current = false;
    element.scrollTo({ left: index * element.clientWidth });
  });
  useEffect(() => {
    const element = scroller.current;
    if (!element) return;
    const observer = new ResizeObserver(() =>
      element.scrollTo({ left: chosen.current * element.clientWidth, behavior: "instant" }),
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [scroller]);
}
