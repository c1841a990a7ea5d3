/*
 * Checks that leading zero units are dropped, but later ones stay.
 */
import { expect, test } from "vitest";
import { timeLeft } from "./timeLeft";

test.each([
  [7205, "2h 0m 5s"],
  [429, "7m 9s"],
  [40, "40s"],
  [0, "0s"],
])("shows %i seconds as %o", (seconds, shown) => expect(timeLeft(seconds).join(" ")).toBe(shown));
