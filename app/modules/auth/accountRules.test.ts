/*
 * Checks the rules for passwords, phone numbers and birth dates with tables of typed input and the
 * expected message or result. The birth date cases set the simulated clock, which is put back
 * after each test.
 */
import { afterEach, expect, test } from "vitest";
import { parseDateTime } from "@/core/clock";
import { simulatedDevice } from "@/platform/simulatedDevice";
import { phoneNumberError, phoneToLocalForm, withoutCountryCode } from "../access/phoneNumber";
import { birthDateError } from "./birthDate";
import { validatePasswordField } from "./passwordRules";

afterEach(() => {
  simulatedDevice.now = null;
});

// Each refused password breaks one rule: "Rahasi1" has seven characters, and "rahasia1É" shows
// that an accented capital doesn't count as a capital letter.
test.each([
  ["", "Password baru tidak boleh kosong."],
  ["Rahasi1", "Password baru harus memiliki minimal 8 karakter."],
  ["rahasia1É", "Password baru harus memiliki minimal 1 huruf besar."],
  ["Rahasiaku", "Password baru harus memiliki minimal 1 angka."],
  ["Rahasia1", undefined],
])("shows for the password %j the message: %s", (password, message) => {
  expect(validatePasswordField("Password baru", password)).toBe(message);
});

// The limits apply to the text as typed, with or without the leading zero: 9 to 13 digits pass. So
// "8123456789012" passes with 13 digits although its local form has 14, while "08123456789012" is
// refused.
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
  // A refused number has no local form to compare, hence the null in the table.
  if (sent !== null) expect(phoneToLocalForm(typed)).toBe(sent);
});

// The country code goes only if something follows it: "62" alone stays, and a zero behind the code
// is kept.
test.each([
  ["6281234567890", "81234567890"],
  ["62081234567890", "081234567890"],
  ["081234567890", "081234567890"],
  ["62", "62"],
])("turns the pasted phone number %s into %s", (typed, kept) => {
  expect(withoutCountryCode(typed)).toBe(kept);
});

test.each([
  ["2009-05-01", "can", true],
  ["2009-05-02", "can't", false],
  ["1930-01-01", "can", true],
])("a user born on %s %s join on 1 May 2026 in Jakarta", (birthDate, _, isAllowed) => {
  // at this moment it is still 30 April in London
  simulatedDevice.now = parseDateTime("2026-05-01 00:30:00");
  expect(birthDateError(parseDateTime(birthDate))).toBe(isAllowed ? undefined : "Umur kamu masih dibawah 17 tahun.");
});
