/*
 * Checks the label for a day's opening hours and whether a store counts as closed at a given
 * moment.
 */
import { expect, test } from "vitest";
import { OperationalTime } from "@/modules/product/store.model";
import { hoursLabel, isClosedOn } from "./storeHours";

const hours = { day: "monday", startTime: "08:00:00", endTime: "17:30:00", status: 1, isAlwaysOpen: 0 };

// In the last case both fields are set, and the closed day wins.
test.each([
  [{}, "08:00 - 17:30 WIB"],
  [{ isAlwaysOpen: 1 }, "24 Jam"],
  [{ status: 0, isAlwaysOpen: 1 }, "Libur"],
])("shows the opening hours of a day with %o as %s", (changes, label) => {
  expect(hoursLabel(OperationalTime({ ...hours, ...changes }))).toBe(label);
});

test("uses the date in Jakarta to tell whether a store is closed today", () => {
  const closedOnMonday = [OperationalTime({ ...hours, status: 0 })];
  // 23:30 on Sunday in UTC is Monday morning in Jakarta
  expect(isClosedOn(closedOnMonday, new Date("2024-05-05T23:30:00Z"))).toBe(true);
  // In Jakarta, seven hours ahead of UTC, this is already 00:30 on Tuesday.
  expect(isClosedOn(closedOnMonday, new Date("2024-05-06T17:30:00Z"))).toBe(false);
  // Unknown hours don't count as closed.
  expect(isClosedOn(null, new Date())).toBe(false);
});
