/*
 * Checks the rules of the account form without rendering it: which edits count as a change, which
 * fields block saving, and how an unreadable birth date is taken over. The cases lay their changes
 * over one complete set of details.
 */
import { expect, test } from "vitest";
import { UserModel } from "@/modules/profile/profile.model";
import { accountDetailsOf, isSameAccount, problemsOf } from "./accountDetails";

const user = UserModel({
  name: "Budi Santoso",
  email: "budi@velunda.test",
  phone: "081234567890",
  pob: "Bandung",
  dob: "1998-08-17",
  gender: 1,
});
const details = accountDetailsOf(user);

// The second column just words the test's title. "budi santoso" counts as unchanged because the
// comparison ignores case.
test.each([
  [{}, "unchanged", true],
  [{ name: "budi santoso" }, "unchanged", true],
  [{ name: "Budi S" }, "changed", false],
  [{ gender: 2 as const }, "changed", false],
])("with the change %j, the account counts as %s", (changes, _, isSame) => {
  expect(isSameAccount({ ...details, ...changes }, details)).toBe(isSame);
});

test.each([
  [{}, {}],
  [{ name: " " }, { name: "Nama Lengkap tidak boleh kosong." }],
  [
    { name: "Budi 😀", gender: null },
    { name: "Nama Lengkap tidak boleh mangandung emoji.", gender: "Jenis kelamin tidak boleh kosong." },
  ],
])("with the change %j the form shows the errors %j", (changes, problems) => {
  expect(problemsOf({ ...details, ...changes })).toEqual(problems);
});

test("treats an unreadable birth date as missing, not as today", () => {
  expect(accountDetailsOf(user.copyWith({ dob: "31/12/2024" })).birthDate).toBeNull();
});
