/*
 * Takes a newcomer from the form to a verified account. Registering stores the user at once,
 * marked as awaiting verification, and sends a code. The verification and resend routes both find
 * that user through newcomer, which turns away unknown and already verified addresses. All
 * addresses pass through plain before they are compared or stored, so case and surrounding spaces
 * make no difference.
 */
import { accountForm, checkRules, inviterOf, readAccountForm } from "../accountForm";
import { type Api, type ApiCall, ok, Refusal, refuse } from "../api";
import { type Given, text } from "../contract";
import { createToken } from "../tokens";
import { newUser, type User } from "../world/users";

const registration = {
  form: { ...accountForm, email: text, phone_confirmation: text, password_confirmation: text, pin_confirmation: text },
};

/**
 * Registers new members, who verify their e-mail address with a code. `world/codes.ts` explains which codes are valid.
 */
export function registrationRoutes(api: Api) {
  api.post("/register", registration, (c, form) => {
    // All checks throw before anything is stored, so a refused form leaves no user behind and
    // sends no code.
    const user = readRegistration(c, form);
    c.var.world.users.set(user.id, user);
    c.var.world.codes.send(user.email);
    return ok(null, "Pendaftaran berhasil, cek email kamu.");
  });

  api.post(
    "/verification_email",
    { form: { email: text, verification_code: text } },
    (c, { email, verification_code }) => {
      const user = newcomer(c, email);
      // A wrong code leaves the account waiting, so the member can try again or ask for a new
      // code.
      if (!c.var.world.codes.spend(user.email, verification_code)) return refuse(422, "Kode verifikasi salah.");
      user.awaitsVerification = false;
      const message = "Email berhasil diverifikasi.";
      // The token stands beside success and message at the top level of the answer, so the body is
      // built here by hand.
      return Response.json({ success: true, message, access_token: createToken(c.var.settings, user) });
    },
  );

  api.post("/resend_verification_email", { form: { email: text } }, (c, { email }) => {
    c.var.world.codes.send(newcomer(c, email).email);
    return ok(null, "Kode verifikasi berhasil dikirim.");
  });

  api.post("/referral_code", { form: { referral_code: text } }, (c, { referral_code }) => {
    const inviter = inviterOf(c.var.world, referral_code);
    return inviter ? ok(null, `Kamu diundang oleh ${inviter.name}.`) : refuse(404, "Kode referral tidak ditemukan.");
  });
}

function newcomer(c: ApiCall, email: string): User {
  const user = [...c.var.world.users.values()].find((one) => one.email === plain(email));
  // Only a user who still awaits verification is returned. The message tells an account that is
  // already verified from an address that nobody registered.
  if (user?.awaitsVerification) return user;
  throw new Refusal(422, user ? "Email sudah diverifikasi." : "Email belum terdaftar.");
}

function readRegistration(c: ApiCall, given: Given<typeof registration>): User {
  const { users } = c.var.world;
  const email = plain(given.email);
  // The shared account rules run before the ones below, so an invalid phone number is reported as
  // such and not as a confirmation that differs.
  const form = readAccountForm(c, given);
  checkRules([
    [/^\S+@\S+\.\S+$/.test(email), "Email tidak valid."],
    [[...users.values()].every((user) => user.email !== email), "Email sudah terdaftar."],
    [given.phone_confirmation === given.phone, "Konfirmasi nomor handphone tidak sama."],
    [given.password_confirmation === given.password, "Konfirmasi password tidak sama."],
    [given.pin_confirmation === given.pin, "Konfirmasi PIN tidak sama."],
  ]);
  return newUser(users, { ...form, email, isSocial: false, awaitsVerification: true });
}

const plain = (email: string) => email.trim().toLowerCase();
