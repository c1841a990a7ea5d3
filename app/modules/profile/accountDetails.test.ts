/*
 * Pins down when edited account details may be saved, and that an unreadable birth date becomes
 * null. The cases share one complete member and the details read from him.
 */
import { expect, test } from "vitest";
import { accountDetailsOf, isSavable } from "./accountDetails";
import { UserModel } from "./profile.model";

const user = UserModel({
  name: "Budi Santoso",
  email: "budi@velunda.test",
  phone: "081234567890",
  pob: "Bandung",
  dob: "1998-08-17",
  gender: 1,
});
const details = accountDetailsOf(user);

// Each row lays its changes over `details` and judges them against the user beside them. The last
// row changes the name as well, so that only the empty phone number can keep saving closed.
test.each([
  ["nothing has changed", {}, user, false],
  ["only the case of a letter has", { name: "budi santoso" }, user, false],
  ["the name has", { name: "Budi S" }, user, true],
  ["the gender has", { gender: 2 as const }, user, true],
  ["the name is gone", { name: " " }, user, false],
  ["there is no phone number", { name: "Budi S" }, user.copyWith({ phone: "" }), false],
])("when %s, saving is open: %#", (_, changes, of, isOpen) => {
  expect(isSavable({ ...details, ...changes }, of)).toBe(isOpen);
});

test("a birth date that can't be read is none, and never today", () => {
  expect(accountDetailsOf(user.copyWith({ dob: "31/12/2024" })).birthDate).toBeNull();
});
