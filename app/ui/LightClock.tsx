import { logError } from "@/core/log";
import { setClockLight } from "@/platform/systemBars";

/** Part of a dark head: while it is in sight, the phone's clock and battery above it are white. */
export const LightClock = () => <span ref={watch} className="pointer-events-none absolute inset-x-0 top-0 h-[1px]" />;

const seen = new Set<Element>();

function watch(mark: HTMLElement | null) {
  if (!mark) return;
  const observer = new IntersectionObserver((changes) => note(mark, changes.at(-1)?.isIntersecting ?? false));
  observer.observe(mark);
  return () => {
    observer.disconnect();
    note(mark, false);
  };
}

function note(mark: Element, isSeen: boolean) {
  if (isSeen) seen.add(mark);
  else seen.delete(mark);
  // where the page ends below the clock, that stands on white
  const isBeneath = Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue("--safe-top")) > 0;
  setClockLight(isBeneath && seen.size > 0).catch((error) => logError("setClockLight", error));
}
