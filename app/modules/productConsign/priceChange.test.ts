/*
 * Checks each reason for refusing a lower price; "0" is refused although it is divisible by 50000,
 * because the price must be positive.
 */
import { expect, test } from "vitest";
import { lowerPriceProblem } from "./priceChange";

test.each([
  ["", "Harga wajib diisi"],
  ["0", "Harga harus kelipatan Rp50.000"],
  ["125000", "Harga harus kelipatan Rp50.000"],
  ["150000", undefined],
  ["200000", "Harga baru harus lebih rendah dari harga sekarang."],
])("checks the new price %j for a product of Rp200.000 and returns %s", (digits, problem) =>
  expect(lowerPriceProblem(digits, 200_000)).toBe(problem),
);
