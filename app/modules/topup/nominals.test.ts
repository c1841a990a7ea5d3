/*
 * Checks the discount text: the amount saved as a share of the full price, and no text when either
 * price is null or 0.
 */
import { expect, test } from "vitest";
import { discountPercent } from "./nominals";

test.each([
  [10_000, 9_000, 2, "10%"],
  [15_000, 14_000, 2, "6.67%"],
  [50_000, 46_500, 2, "7%"],
  [3_000, 2_000, 1, "33.3%"],
  [10_000, null, 2, undefined],
  [10_000, 0, 2, undefined],
  [null, 9_000, 2, undefined],
])("the discount from the price %s to %s, rounded to %i decimals, is %s", (price, discountPrice, decimals, percent) => {
  expect(discountPercent({ price, discountPrice }, decimals)).toBe(percent);
});
