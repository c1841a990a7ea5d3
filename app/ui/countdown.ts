import { useSyncExternalStore } from "react";
import { nowDateTime } from "@/core/clock";

/** Whole seconds left until a moment. Computed anew each second, so a phone that slept shows the right time. */
export function useCountdown(until: Date): number {
  return useSyncExternalStore(onSecond, () => secondsUntil(until));
}

/** Whether a moment is over; redraws once, when it is. Without a moment nothing ends. */
export function useHasPassed(moment: Date | null): boolean {
  return useSyncExternalStore(onSecond, () => moment !== null && secondsUntil(moment) === 0);
}

/** Calls back as each of these moments comes; never for one that is over. */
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

/** The end of a wait that begins now. A countdown reads 0 in its last second already, so that one comes on top. */
export const secondsFromNow = (seconds: number) => new Date(nowDateTime().getTime() + seconds * 1000 + 999);

/** All countdowns share one ticking second, and nothing ticks while there is none. */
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

/** Deadlines are whole seconds, so theirs change when the clock's do: an interval would drift and skip one. */
function waitForSecond() {
  ticking = setTimeout(
    () => {
      waitForSecond();
      for (const tell of [...listeners]) tell();
    },
    1000 - (nowDateTime().getTime() % 1000),
  );
}
