/*
 * Checks that zero hours are left out, whereas zero seconds leave an empty last part, so the
 * separator stays at the end.
 */
import { expect, test } from "vitest";
import { timeLeft } from "./timeLeft";

test.each([
  [7_530, " ", "2h 5m 30s"],
  [3_600, " ", "1h 0m "],
  [45, " ", "0m 45s"],
  [3_725, " | ", "1h | 2m | 5s"],
  [120, " | ", "2m | "],
] as const)("formats %d seconds with the separator %j as %j", (seconds, separator, text) => {
  expect(timeLeft(seconds, separator)).toBe(text);
});
