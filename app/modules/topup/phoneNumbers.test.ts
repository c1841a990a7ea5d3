/*
 * Runs phone numbers in several notations through both converters and compares the results with
 * the expected local and international forms.
 */
import { expect, test } from "vitest";
import { toInternationalPhoneNumber, toLocalNumber } from "./phoneNumbers";

test.each([
  ["+62 812-3456-7890", "081234567890", "6281234567890"],
  ["62812 3456 7890", "081234567890", "6281234567890"],
  ["0812-3456-7890", "081234567890", "6281234567890"],
  ["(0812) 3456.7890", "081234567890", "6281234567890"],
  ["62 0812 3456 7890", "081234567890", "6281234567890"],
  ["81234567890", "081234567890", "6281234567890"],
  ["+852 9123-4567", "+85291234567", "85291234567"],
  ["", "", ""],
])("%j becomes %j in the form, and %j for providers that want the country code", (stored, local, international) => {
  expect(toLocalNumber(stored)).toBe(local);
  expect(toInternationalPhoneNumber(stored)).toBe(international);
  // The form keeps the local number, so converting that must give the same result as converting
  // the raw input.
  expect(toInternationalPhoneNumber(local)).toBe(international);
});
