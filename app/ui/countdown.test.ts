import { afterEach, expect, test, vi } from "vitest";
import { secondsFromNow, secondsUntil } from "./countdown";

afterEach(() => vi.useRealTimers());

test("whoever has to wait ten seconds waits all of them", () => {
  vi.useFakeTimers({ now: 300 });
  const end = secondsFromNow(10);
  const leftAfter = (milliseconds: number) => {
    vi.setSystemTime(300 + milliseconds);
    return secondsUntil(end);
  };
  expect([3, 9_999, 10_000].map(leftAfter)).toEqual([10, 1, 0]);
});
