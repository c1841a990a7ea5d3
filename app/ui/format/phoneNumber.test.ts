/*
 * Checks which digits are accepted after a fixed +62, how they gain a leading 0, and when a pasted
 * 62 is dropped.
 */
import { expect, test } from "vitest";
import { phoneNumberError, phoneToLocalForm, withoutCountryCode } from "./phoneNumber";

// The limit of 13 digits counts a leading 0, so 08123456789012 with 14 is refused.
test.each([
  ["accepts", "812345678", "0812345678"],
  ["accepts", "8123456789012", "08123456789012"],
  ["accepts", "081234567", "081234567"],
  ["refuses", "81234567", null],
  ["refuses", "08123456789012", null],
  ["refuses", "6281234567890", null],
  ["refuses", "+6281234567", null],
  ["refuses", "0712345678", null],
  ["refuses", "812-345-678", null],
])("%s the phone number %s", (_, typed, sent) => {
  expect(phoneNumberError(typed)).toBe(sent === null ? "Nomor handphone tidak sesuai." : undefined);
  if (sent !== null) expect(phoneToLocalForm(typed)).toBe(sent);
});

// A lone 62 stays because 8 or 08 must follow it.
test.each([
  ["6281234567890", "81234567890"],
  ["62081234567890", "081234567890"],
  ["081234567890", "081234567890"],
  ["62", "62"],
])("withoutCountryCode(%s) is %s", (typed, kept) => {
  expect(withoutCountryCode(typed)).toBe(kept);
});
