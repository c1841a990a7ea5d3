import { type ApiCall, field, Refusal } from "./api";
import type { User } from "./world/users";
import type { World } from "./world/world";

/** What every full account has, whether it is registered or completed later. */
export function readAccountForm(c: ApiCall) {
  const { world } = c.var;
  const form = {
    name: field(c, "name").trim(),
    phone: field(c, "phone"),
    birthDate: field(c, "dob"),
    password: field(c, "password"),
    pin: field(c, "pin"),
  };
  const referralCode = field(c, "referral_code");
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

export function inviterOf(world: World, code: string): User | undefined {
  return [...world.users.values()].find((user) => user.referralCode === code.trim().toUpperCase());
}
