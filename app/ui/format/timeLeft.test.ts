/*
 * Checks four ways to write the same split of seconds into hours, minutes and seconds, which
 * differ in padding and in how they treat zero parts.
 */
import { expect, test } from "vitest";
import { formatClock, formatPaddedUnits, formatTimeToPay, shortUnits } from "./timeLeft";

// Fractions are cut off, and hours don't roll over into days.
test.each([
  [0, "00:00:00"],
  [3661.9, "01:01:01"],
  [86_400, "24:00:00"],
  [360_000, "100:00:00"],
  [-1, "00:00:00"],
])("formatClock(%d) is %s", (seconds, text) => expect(formatClock(seconds)).toBe(text));

test.each([
  [11_109, "03h 05m 09s"],
  [59, "00m 59s"],
  [360_000, "100h 00m 00s"],
  [-3, "00m 00s"],
])("formatPaddedUnits(%d) is %s", (seconds, text) => expect(formatPaddedUnits(seconds)).toBe(text));

// A zero is dropped only before the first nonzero unit, and seconds always stay.
test.each([
  [7205, ["2h", "0m", "5s"]],
  [429, ["7m", "9s"]],
  [40, ["40s"]],
  [0, ["0s"]],
])("shortUnits(%d) is %j", (seconds, parts) => expect(shortUnits(seconds)).toEqual(parts));

// Without seconds the last part is empty, which leaves the separator at the end.
test.each([
  [7_530, " ", "2h 5m 30s"],
  [3_600, " ", "1h 0m "],
  [45, " ", "0m 45s"],
  [3_725, " | ", "1h | 2m | 5s"],
  [120, " | ", "2m | "],
] as const)("formatTimeToPay(%d, %j) is %j", (seconds, separator, text) => {
  expect(formatTimeToPay(seconds, separator)).toBe(text);
});
