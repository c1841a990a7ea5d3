import { expect, test } from "vitest";
import { lowerPriceProblem } from "./priceChange";

test.each([
  ["", "Harga wajib diisi"],
  ["0", "Harga harus kelipatan Rp50.000"],
  ["125000", "Harga harus kelipatan Rp50.000"],
  ["150000", undefined],
])("a lower price of %j: %s", (digits, problem) => expect(lowerPriceProblem(digits)).toBe(problem));
