/*
 * Pins down how amounts and counts are written: dots between thousands, a comma before cents,
 * shortened units and fixed texts for unusable input.
 */
import { expect, test } from "vitest";
import { formatRupiah, formatShortNumber, formatThousands, numberToText } from "./numbers";

// Text goes through Number, so "90000.00" loses its zero cents, while words give NaN and end as
// "-", like null.
test.each([
  [0, "Rp0"],
  [999, "Rp999"],
  [1_500_000, "Rp1.500.000"],
  [1000.5, "Rp1.000,50"],
  [-25_000, "-Rp25.000"],
  ["2500", "Rp2.500"],
  ["90000.00", "Rp90.000"],
  ["dua ribu", "-"],
  [Number.POSITIVE_INFINITY, "-"],
  [null, "-"],
  [undefined, "-"],
])("formatRupiah(%o) is %s", (value, text) => expect(formatRupiah(value)).toBe(text));

test("formatThousands separates thousands with dots", () => {
  expect([7, 1000, 1_500_000].map(formatThousands)).toEqual(["7", "1.000", "1.500.000"]);
});

// 999_999 / 1000 is floored to 999. 1e12 lies past the last unit's range and keeps its plain
// digits.
test.each([
  [-5, "-5"],
  [0, "0"],
  [999, "999"],
  [1000, "1rb"],
  [999_999, "999rb"],
  [1_000_000, "1jt"],
  [2_500_000_000, "2m"],
  [1_000_000_000_000, "1000000000000"],
])("formatShortNumber(%d) is %s", (value, text) => expect(formatShortNumber(value)).toBe(text));

// Requested decimals apply only to fractions, so 12 stays "12".
test.each([
  [25, undefined, "25"],
  [33.33, undefined, "33.33"],
  [-2, undefined, "-2"],
  [12.5, 2, "12.50"],
  [12, 2, "12"],
])("numberToText(%d, %o) is %s", (value, decimals, text) => expect(numberToText(value, decimals)).toBe(text));
