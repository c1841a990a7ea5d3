/*
 * Checks that a minimum of 0 is raised to 1, and that unknown values give 1 to infinity.
 */
import { expect, test } from "vitest";
import { quantityRange } from "./quantityRange";

test.each([
  [0, 5, 1, 5],
  [null, null, 1, Number.POSITIVE_INFINITY],
  [3, 2, 3, 2],
])("for a minimum of %s and a stock of %s, returns min %s and max %s", (minimumBuy, stock, min, max) => {
  expect(quantityRange(minimumBuy, stock)).toEqual({ min, max });
});
