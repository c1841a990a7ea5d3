import { expect, test } from "vitest";
import { turnEndOf } from "./paymentTurn";

test("reads the end of a turn in Jakarta time, and returns null if it can't be read", () => {
  expect(turnEndOf({ expDate: "2024-05-01 07:00:00" })).toEqual(new Date("2024-05-01T00:00:00Z"));
  expect(turnEndOf({ expDate: "besok" })).toBeNull();
});
