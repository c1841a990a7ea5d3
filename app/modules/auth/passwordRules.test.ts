/*
 * Checks that validatePasswordField names the first rule that a password breaks.
 */
import { expect, test } from "vitest";
import { validatePasswordField } from "./passwordRules";

// "rahasia1É" has 9 characters and a digit, but É is outside A to Z and doesn't count as a
// capital.
test.each([
  ["", "Password baru tidak boleh kosong."],
  ["Rahasi1", "Password baru harus memiliki minimal 8 karakter."],
  ["rahasia1É", "Password baru harus memiliki minimal 1 huruf besar."],
  ["Rahasiaku", "Password baru harus memiliki minimal 1 angka."],
  ["Rahasia1", undefined],
])("for the new password %j, the error is: %s", (password, message) => {
  expect(validatePasswordField("Password baru", password)).toBe(message);
});
