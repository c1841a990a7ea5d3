import { logError } from "@/core/log";
import { setStatusBarTextWhite } from "@/platform/systemBars";

/**
 * Put this into a dark header. While the header is visible, the clock and battery of the phone's status bar are white,
 * if the app reaches behind the status bar.
 */
export const WhiteStatusBarText = () => (
  <span ref={watch} className="pointer-events-none absolute inset-x-0 top-0 h-[1px]" />
);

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
  // without a safe area, the app begins below the status bar, which then has a white background
  const isBeneath = Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue("--safe-top")) > 0;
  setStatusBarTextWhite(isBeneath && seen.size > 0).catch((error) => logError("setStatusBarTextWhite", error));
}
