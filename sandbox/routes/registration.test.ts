/*
 * Checks registration from the form to the first sign-in, and the messages for forms that must be
 * refused. Each test case builds its own sandbox, so members and codes do not carry over.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { Tester } from "../tester";

const form = {
  name: "Wulan Sari",
  email: "Wulan@velunda.test",
  phone: "081298765432",
  phone_confirmation: "081298765432",
  dob: "2000-03-05",
  password: "Rahasia1",
  password_confirmation: "Rahasia1",
  pin: "246810",
  pin_confirmation: "246810",
  referral_code: "sekar98",
};
/**
 * The form has the same address with a capital W, so the later steps succeed only if registration
 * stores it in lower case.
 */
const email = "wulan@velunda.test";

test("lets a new member sign in only after verifying the e-mail address with the newest code", async () => {
  const phone = new Tester(createSandbox());
  const verify = async (code: string) =>
    (await phone.post("/verification_email", { email, verification_code: code })).body.message;
  expect((await phone.post("/register", form)).body.success).toBe(true);
  expect((await phone.post("/login", { email, password: form.password })).body.message).toContain(
    "Silahkan verifikasi akun anda.",
  );

  await phone.post("/resend_verification_email", { email });
  // Registering sent the first code and the resend a second one, which makes the first invalid.
  expect(await verify("111111")).toBe("Kode verifikasi salah.");
  expect(await verify("222222")).toBe("Email berhasil diverifikasi.");
  // The account is checked before the code, so the message is about the account and not about a
  // spent code.
  expect(await verify("222222")).toBe("Email sudah diverifikasi.");
  expect((await phone.post("/login", { email, password: form.password })).body.access_token).toBeTruthy();
});

// Each mistake replaces fields of the valid form. The taken phone number is repeated in its
// confirmation to leave one fault, whereas the empty number and the weak password no longer match
// theirs and still have to get their own message first.
test.each([
  [{ email: "PEMBELI@velunda.test" }, "Email sudah terdaftar."],
  [{ phone: "081234567001", phone_confirmation: "081234567001" }, "Nomor handphone sudah terdaftar."],
  [{ phone: "" }, "Nomor handphone tidak valid."],
  [{ password: "rahasia1" }, "Password tidak memenuhi syarat."],
  [{ referral_code: "TIDAKADA" }, "Kode referral tidak ditemukan."],
])("refuses a registration with %o", async (mistake, message) => {
  const { status, body } = await new Tester(createSandbox()).post("/register", { ...form, ...mistake });
  expect([status, body.message]).toEqual([422, message]);
});
