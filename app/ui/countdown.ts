import { useSyncExternalStore } from "react";
import { nowDateTime } from "@/core/clock";

/** Returns the whole seconds until a moment. Reads the clock each second, so a sleeping phone causes no error. */
export function useCountdown(until: Date): number {
  return useEachSecond(() => secondsUntil(until));
}

/**
 * Returns whether the countdown to a moment has reached 0, which is up to a second before the moment. Returns false for
 * null.
 */
export function useIsCountdownOver(moment: Date | null): boolean {
  return useEachSecond(() => moment !== null && secondsUntil(moment) === 0);
}

/** `read` is given twice, so that tests can also render countdowns to HTML, without a browser. */
const useEachSecond = <T>(read: () => T): T => useSyncExternalStore(onSecond, read, read);

/**
 * Calls `listener` each time that the countdown to one of the moments reaches 0, up to a second before the moment.
 * Ignores moments that have already passed.
 */
export function onEachMoment(moments: readonly number[], listener: () => void): () => void {
  const ahead = () => moments.filter((moment) => secondsUntil(new Date(moment)) > 0).length;
  let left = ahead();
  if (!left) return () => {};
  const stop = onSecond(() => {
    const now = ahead();
    if (now === left) return;
    left = now;
    if (!left) stop();
    listener();
  });
  return stop;
}

export function secondsUntil(until: Date): number {
  return Math.max(0, Math.floor((until.getTime() - nowDateTime().getTime()) / 1000));
}

/**
 * Returns the time at which a countdown that starts now has to end. Countdowns round down and would show 0 during their
 * last second, so nearly a second is added.
 */
export const secondsFromNow = (seconds: number) => new Date(nowDateTime().getTime() + seconds * 1000 + 999);

/** All countdowns share one timer, which only runs while it has listeners. */
const listeners = new Set<() => void>();
let ticking: ReturnType<typeof setTimeout> | undefined;

function onSecond(listener: () => void): () => void {
  listeners.add(listener);
  if (!ticking) waitForSecond();
  return () => {
    listeners.delete(listener);
    if (listeners.size) return;
    clearTimeout(ticking);
    ticking = undefined;
  };
}

/**
 * The server's deadlines are whole seconds, so countdowns must change exactly when the clock's second does.
 * `setInterval` would drift, and skip a second now and then.
 */
function waitForSecond() {
  ticking = setTimeout(
    () => {
      waitForSecond();
      for (const tell of [...listeners]) tell();
    },
    1000 - (nowDateTime().getTime() % 1000),
  );
}
