/*
 * Checks how dates are read and written, how the clock follows the server's, and how a delay ends.
 * `simulatedDevice` plays the phone, while the real `Date.now()` counts as the true time. The
 * learned correction is module state that outlives a test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { simulatedDevice } from "@/platform/simulatedDevice";
import {
  delay,
  jakartaTime,
  learnServerTime,
  nowDateTime,
  parseDateOrNow,
  parseDateTime,
  serverTimeText,
} from "./clock";

afterEach(() => {
  simulatedDevice.now = null;
  simulatedDevice.clockError = 0;
  vi.useRealTimers();
});

test.each([
  ["2024-05-01 13:45:10", "2024-05-01T06:45:10.000Z"],
  ["2024-05-01T13:45:10.123456Z", "2024-05-01T13:45:10.123Z"],
  ["2024-05-01 13:45:10.5+09:00", "2024-05-01T04:45:10.500Z"],
  ["2024-05-01", "2024-04-30T17:00:00.000Z"],
])("reads the date %s as %s", (text, moment) => {
  expect(parseDateTime(text).toISOString()).toBe(moment);
});

// "2024-02-31" has the right form, but rolls over into March, so the month check refuses it.
// "01-05-2024" already fails the pattern.
test.each(["", "kemarin", "2024-13-01", "2024-02-31", "01-05-2024"])(
  "throws for the invalid date %j, and parseDateOrNow returns the current time for it",
  (text) => {
    expect(() => parseDateTime(text)).toThrow(TypeError);
    simulatedDevice.now = new Date("2026-01-02T03:04:05Z");
    expect(Math.abs(parseDateOrNow(text).getTime() - nowDateTime().getTime())).toBeLessThan(100);
  },
);

test("writes server times in Jakarta time, wherever the phone is", () => {
  // Local getters would now give another hour; the result must depend only on the fixed shift of
  // seven hours.
  vi.stubEnv("TZ", "America/Los_Angeles");
  expect(serverTimeText(new Date("2024-12-31T17:30:05.678Z"))).toBe("2025-01-01 00:30:05");
  vi.unstubAllEnvs();
});

test("converts to Jakarta time, seven hours ahead of UTC, also across midnight", () => {
  expect(jakartaTime(new Date("2024-12-31T17:30:00Z"))).toMatchObject({
    year: 2025,
    month: 1,
    day: 1,
    hour: 0,
    minute: 30,
  });
});

test("corrects a phone clock that is a day ahead, and is not misled by a missing date or a slow response", () => {
  const isTrue = () => Math.abs(nowDateTime().getTime() - Date.now()) < 2000;
  const answer = (took: number) => learnServerTime(new Date().toUTCString(), took);
  simulatedDevice.clockError = 86_400_000;
  expect(isTrue()).toBe(false);
  answer(100);
  expect(isTrue()).toBe(true);
  learnServerTime(undefined, 100);
  learnServerTime("soon", 100);
  // Half of 30 seconds shifts the estimate by about 15 seconds, below the tolerance of 31, so the
  // correction stays.
  answer(30_000);
  expect(isTrue()).toBe(true);
  // the phone's clock was set back by two days during the request
  simulatedDevice.clockError -= 2 * 86_400_000;
  // The negative duration counts as 0, so the tolerance is one second and the two-day jump is
  // learned.
  answer(-2 * 86_400_000);
  expect(isTrue()).toBe(true);
  simulatedDevice.clockError = 0;
  answer(100);
  expect(isTrue()).toBe(true);
});

test("ends a delay early when its signal aborts", async () => {
  vi.useFakeTimers();
  const abort = new AbortController();
  const wait = delay(60_000, abort.signal);
  abort.abort();
  await wait;
  // No timer is left, so the abort has also cleared the timeout.
  expect(vi.getTimerCount()).toBe(0);
});
