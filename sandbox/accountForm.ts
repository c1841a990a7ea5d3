/*
 * Checks the fields of a full account and holds the rules for passwords and referral codes.
 * `readAccountForm` evaluates its rules as a list and `checkRules` throws at the first broken one,
 * so a form that is returned has passed them all.
 */
import { type ApiCall, Refusal } from "./api";
import { type Given, text } from "./contract";
import type { User } from "./world/users";
import type { World } from "./world/world";

/** The form fields of a full account, whether the member registers it at once or completes it later. */
export const accountForm = { name: text, phone: text, dob: text, password: text, pin: text, referral_code: text };

export function readAccountForm(c: ApiCall, given: Given<{ form: typeof accountForm }>) {
  const { world } = c.var;
  const { phone, dob: birthDate, password, pin, referral_code: referralCode } = given;
  const form = { name: given.name.trim(), phone, birthDate, password, pin };
  // The order decides which message the member sees. A phone number is 08 and 7 to 11 more digits;
  // an empty referral code passes.
  checkRules([
    [form.name !== "", "Nama wajib diisi."],
    [/^08\d{7,11}$/.test(form.phone), "Nomor handphone tidak valid."],
    [[...world.users.values()].every((user) => user.phone !== form.phone), "Nomor handphone sudah terdaftar."],
    [/^\d{4}-\d\d-\d\d$/.test(form.birthDate), "Tanggal lahir tidak valid."],
    [isStrongPassword(form.password), "Password tidak memenuhi syarat."],
    [/^\d{6}$/.test(form.pin), "PIN tidak valid."],
    [!referralCode || inviterOf(world, referralCode) !== undefined, "Kode referral tidak ditemukan."],
  ]);
  return form;
}

/** Refuses with the message of the first rule that is broken. */
export function checkRules(rules: readonly [isKept: boolean, message: string][]) {
  const broken = rules.find(([isKept]) => !isKept);
  if (broken) throw new Refusal(422, broken[1]);
}

export const isStrongPassword = (password: string) => /^(?=.*[A-Z])(?=.*\d).{8,}$/.test(password);

/**
 * Ignores outer spaces and case in what was typed: " ab12 " finds the member whose code is "AB12".
 */
export function inviterOf(world: World, code: string): User | undefined {
  return [...world.users.values()].find((user) => user.referralCode === code.trim().toUpperCase());
}
