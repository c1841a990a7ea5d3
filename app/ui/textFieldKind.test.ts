/*
 * Checks the way from typed text to stored value, and from there to the text shown.
 */
import { expect, test } from "vitest";
import { readTyped, showTyped } from "./textFieldKind";

// "1.5000" is "1.500" with one more 0 typed behind it: the groups are set anew.
test.each([
  ["currency", "1.5000", "15000", "15.000"],
  ["currency", "Rp 1500000,-", "1500000", "1.500.000"],
  ["currency", "0050", "50", "50"],
  ["currency", "0", "0", "0"],
  ["currency", "abc", "", ""],
  ["numberOnly", "0812-3456 789a", "08123456789", "08123456789"],
  ["defaultType", " 1.500 a", " 1.500 a", " 1.500 a"],
] as const)("%s: typing %j gives %j and shows %j", (kind, typed, value, shown) => {
  expect(readTyped(kind, typed)).toBe(value);
  expect(showTyped(kind, value)).toBe(shown);
});
