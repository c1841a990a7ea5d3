/*
 * Checks the minimum age of 17 at its edge: on 1 May 2026 the latest birth date allowed is
 * 2009-05-01, one day later is refused.
 */
import { afterEach, expect, test } from "vitest";
import { parseDateTime } from "@/core/clock";
import { simulatedDevice } from "@/platform/simulatedDevice";
import { birthDateError } from "./birthDate";

// Gives the clock back, so that no other test runs at the simulated time.
afterEach(() => {
  simulatedDevice.now = null;
});

test.each([
  ["2009-05-01", "can", true],
  ["2009-05-02", "can't", false],
  ["1930-01-01", "can", true],
])("a user born on %s %s join on 1 May 2026 in Jakarta", (birthDate, _, isAllowed) => {
  // at this moment it is still 30 April in London
  simulatedDevice.now = parseDateTime("2026-05-01 00:30:00");
  expect(birthDateError(parseDateTime(birthDate))).toBe(isAllowed ? undefined : "Umur kamu masih dibawah 17 tahun.");
});
