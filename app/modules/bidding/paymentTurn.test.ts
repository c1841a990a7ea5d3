/*
 * Checks that a date without a time zone is read as UTC+7, so 07:00 becomes midnight UTC.
 */
import { expect, test } from "vitest";
import { turnChangesAt } from "./paymentTurn";

test("reads the date of a turn to pay in Jakarta time, and returns null if it can't be read", () => {
  expect(turnChangesAt({ expDate: "2024-05-01 07:00:00" })).toEqual(new Date("2024-05-01T00:00:00Z"));
  expect(turnChangesAt({ expDate: "besok" })).toBeNull();
});
