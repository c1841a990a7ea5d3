/*
 * Checks a countdown's first, last and final values against a faked clock.
 */
import { afterEach, expect, test, vi } from "vitest";
import { secondsFromNow, secondsUntil } from "./countdown";

afterEach(() => vi.useRealTimers());

test("counts down from 10 to 0 in ten whole seconds", () => {
  vi.useFakeTimers({ now: 300 });
  const end = secondsFromNow(10);
  const leftAfter = (milliseconds: number) => {
    vi.setSystemTime(300 + milliseconds);
    return secondsUntil(end);
  };
  // The end lies 10,999 ms after the start, leaving 10,996, 1,000 and 999 ms.
  expect([3, 9_999, 10_000].map(leftAfter)).toEqual([10, 1, 0]);
});
