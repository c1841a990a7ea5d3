/*
 * Checks the formatting and parsing of dates against a clock that stands still at noon in Jakarta.
 * The expected texts and dates depend on that moment and on Jakarta's time zone, not on the zone
 * of the machine.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import {
  durationSince,
  durationUntil,
  formatDate,
  formatTimeAgo,
  parseEnglishDate,
  parseIndonesianDate,
} from "./dates";

const now = "2024-08-17T05:00:00Z"; // noon in Jakarta
beforeEach(() => vi.useFakeTimers({ now: new Date(now) }));
// Gives the real clock back, so that the fake one doesn't outlast its test.
afterEach(() => vi.useRealTimers());

test.each([
  ["iso", "2024-06-01"],
  ["long", "01 Juni 2024"],
  ["longTime", "01 Juni 2024, 01:05"],
  ["short", "01 Jun 2024"],
  ["shortTime", "01 Jun 2024, 01:05"],
  ["dayMonth", "01 Jun"],
  ["dayMonthTime", "01 Jun, 01:05"],
  ["time", "01:05"],
  ["weekday", "Sabtu, 01 Jun 2024"],
] as const)("formatDate uses Jakarta's time zone in the style '%s'", (style, text) => {
  // 18:05 UTC on 31 May is already 01:05 on 1 June in Jakarta, which is 7 hours ahead. The 59
  // seconds are cut off, not rounded up.
  expect(formatDate(new Date("2024-05-31T18:05:59Z"), style)).toBe(text);
});

describe("formatTimeAgo", () => {
  // A negative number gives a time in the future. The rows below hold seconds instead of dates
  // because the table is built before `beforeEach` sets the clock.
  const ago = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();
  const [minute, hour, day] = [60, 3600, 86_400];

  test.each([
    // seconds passed, then the text for each form: long, short, activity, week
    [0, "", "", "0 detik lalu", "0 detik lalu"],
    [45, "45 detik lalu", "45 detik lalu", "45 detik lalu", "45 detik lalu"],
    [59 * minute, "59 menit lalu", "59 menit lalu", "59 menit lalu", "59 menit lalu"],
    [3 * hour, "3 jam lalu", "3 jam lalu", "3 jam lalu", "3 jam lalu"],
    [7 * day - 1, "6 hari lalu", "6 hari lalu", "6 hari lalu", "6 hari lalu"],
    [7 * day, "1 minggu lalu", "7 hari lalu", "1 minggu lalu", "10 Agu 2024"],
    [8 * day, "1 minggu lalu", "09 Agu 2024", "1 minggu lalu", "9 Agu 2024"],
    [60 * day, "2 bulan lalu", "18 Jun 2024", "2 bulan lalu", "18 Jun 2024"],
    [400 * day, "1 tahun lalu", "14 Jul 2023", "13 bulan lalu", "14 Jul 2023"],
    [-2 * hour, "2 jam", "2 jam", "2 jam", "2 jam"],
  ])("writes a time %d seconds ago in the forms `long`, `short`, `activity` and `week`", (passed, ...texts) => {
    // Must keep the order of the text columns in the table.
    const forms = ["long", "short", "activity", "week"] as const;
    expect(forms.map((form) => formatTimeAgo(ago(passed), { form }))).toEqual(texts);
  });

  test("writes capitals with `titleCase`, 'yang lalu' with `points`, and by default nothing for invalid dates", () => {
    expect(formatTimeAgo(ago(2 * day), { titleCase: true })).toBe("2 Hari Lalu");
    expect(formatTimeAgo(ago(45 * day), { form: "points" })).toBe("1 bulan yang lalu");
    expect(formatTimeAgo("kemarin")).toBe("");
  });
});

test("durationUntil and durationSince read the server's times as Jakarta time", () => {
  // 14:00 in Jakarta is 07:00 UTC, two hours after `now`. `durationSince` gives the same distance
  // with the opposite sign.
  expect(durationUntil("2024-08-17 14:00:00")).toBe(2 * 3_600_000);
  expect(durationSince("2024-08-17 14:00:00")).toBe(-2 * 3_600_000);
  // An unreadable time counts as no time left.
  expect(durationUntil("besok")).toBe(0);
});

// A text that can't be read gives the current day, here 2024-08-17. That includes a day with one
// digit and an English month name.
test.each([
  ["17 Agustus 1945", "1945-08-17"],
  ["01 Mei 2000", "2000-05-01"],
  ["5 Agustus 1945", "2024-08-17"],
  ["05 August 1945", "2024-08-17"],
  ["", "2024-08-17"],
])("on 2024-08-17, parseIndonesianDate(%o) is %s", (text, date) => {
  expect(formatDate(parseIndonesianDate(text), "iso")).toBe(date);
});

test("parseEnglishDate reads an English date, and throws for an Indonesian month or an incomplete date", () => {
  expect(parseEnglishDate("1 March 2000")).toEqual(new Date("2000-03-01T00:00+07:00"));
  // The call is wrapped in a function so that `expect` can catch the error.
  for (const text of ["1 Maret 2000", "satu March 2000", "1 March", ""]) expect(() => parseEnglishDate(text)).toThrow();
});
