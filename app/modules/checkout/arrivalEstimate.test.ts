/*
 * Checks the arrival texts from the raw estimate to the finished sentence, against a frozen clock.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { arrivalEstimate, arrivalsOf } from "./arrivalEstimate";

// Both the hour counts and the date shown for unreadable or absent estimates depend on the current
// time.
beforeEach(() => vi.useFakeTimers({ now: new Date("2024-05-01T09:30:00+07:00") }));
afterEach(() => vi.useRealTimers());

// At 09:30, arrivals at 11:45 and 14:30 are 2.25 and 5 hours away, hence "2 - 5".
test.each([
  ["2024-05-03 10:00:00/2024-05-05 10:00:00", "03 Mei - 05 Mei 2024"],
  ["2024-12-31 10:00:00/2025-01-02 10:00:00", "31 Des - 02 Jan 2025"],
  ["2024-05-02 17:00:00/2024-05-02 17:00:00", "02 Mei 2024"],
  ["2024-05-02 08:00:00/2024-05-02 20:00:00", "02 Mei 2024"],
  ["2024-05-01 11:45:00/2024-05-01 14:30:00", "dalam 2 - 5 jam"],
  ["2024-05-01 08:00:00/2024-05-01 12:00:00", "dalam 0 - 2 jam"],
  ["2024-05-04 10:00:00", "04 Mei 2024"],
  ["besok/lusa", "01 Mei 2024"],
  [null, "01 Mei 2024"],
])("shows the arrival %s as %s", (est, text) => {
  expect(arrivalEstimate(...arrivalsOf(est))).toBe(`Estimasi tiba ${text}`);
});
