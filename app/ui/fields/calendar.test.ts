/*
 * Checks day numbers at their edges: midnight, leap years and the turn of the year. `day` converts
 * a Jakarta date, so that expectations read as dates.
 */
import { expect, test } from "vitest";
import { dateOf, dayOf, monthSheet, moveToMonth } from "./calendar";

const day = (text: string) => dayOf(new Date(`${text}T00:00:00+07:00`));

test("begins each day at midnight in Jakarta", () => {
  // 16:59:59 UTC is 23:59:59 in Jakarta; one second later, 1 March begins there.
  expect(dayOf(new Date("2024-02-29T16:59:59Z"))).toBe(day("2024-02-29"));
  expect(dayOf(new Date("2024-02-29T17:00:00Z"))).toBe(day("2024-03-01"));
  expect(dateOf(day("1930-01-01"))).toEqual(new Date("1930-01-01T00:00:00+07:00"));
});

test("lists a month from its first to its last day, and counts the empty places before the first day", () => {
  const { days, emptyPlaces } = monthSheet(day("2024-02-15"));
  // 1 February 2024 was a Thursday, which leaves four empty places in a week from Sunday.
  expect([days[0], days.at(-1), emptyPlaces]).toEqual([day("2024-02-01"), day("2024-02-29"), 4]);
});

test.each([
  ["2024-03-31", { year: 2024, month: 4 }, "2024-04-30"],
  ["2024-02-29", { year: 2023, month: 2 }, "2023-02-28"],
  ["2024-12-31", { year: 2024, month: 13 }, "2025-01-31"],
  ["2024-01-05", { year: 2024, month: 0 }, "2023-12-05"],
])("moving %s to %j gives %s", (from, month, to) => expect(moveToMonth(day(from), month)).toBe(day(to)));
