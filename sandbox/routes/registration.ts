import { checkRules, inviterOf, readAccountForm } from "../accountForm";
import { type Api, type ApiCall, field, ok, Refusal, refuse } from "../api";
import { createToken } from "../tokens";
import { newUser, type User } from "../world/users";

/** Somebody registers, and becomes a member with the code that is mailed to him; see `world/codes.ts` for its digits. */
export function registrationRoutes(api: Api) {
  api.post("/register", (c) => {
    const user = readRegistration(c);
    c.var.world.users.set(user.id, user);
    c.var.world.codes.send(user.email);
    return ok(null, "Pendaftaran berhasil, cek email kamu.");
  });

  api.post("/verification_email", (c) => {
    const user = newcomer(c);
    if (!c.var.world.codes.spend(user.email, field(c, "verification_code")))
      return refuse(422, "Kode verifikasi salah.");
    user.awaitsVerification = false;
    const message = "Email berhasil diverifikasi.";
    return Response.json({ success: true, message, access_token: createToken(c.var.settings, user) });
  });

  api.post("/resend_verification_email", (c) => {
    c.var.world.codes.send(newcomer(c).email);
    return ok(null, "Kode verifikasi telah dikirim ulang.");
  });

  api.post("/referral_code", (c) => {
    const inviter = inviterOf(c.var.world, field(c, "referral_code"));
    return inviter ? ok(null, `Kamu diundang oleh ${inviter.name}.`) : refuse(404, "Kode referral tidak ditemukan.");
  });
}

function newcomer(c: ApiCall): User {
  const email = emailIn(c);
  const user = [...c.var.world.users.values()].find((one) => one.email === email);
  if (user?.awaitsVerification) return user;
  throw new Refusal(422, user ? "Email sudah diverifikasi." : "Email belum terdaftar.");
}

function readRegistration(c: ApiCall): User {
  const { users } = c.var.world;
  const email = emailIn(c);
  const form = readAccountForm(c);
  const isRepeated = (name: string) => field(c, `${name}_confirmation`) === field(c, name);
  checkRules([
    [/^\S+@\S+\.\S+$/.test(email), "Email tidak valid."],
    [[...users.values()].every((user) => user.email !== email), "Email sudah terdaftar."],
    [isRepeated("phone"), "Konfirmasi nomor handphone tidak sama."],
    [isRepeated("password"), "Konfirmasi password tidak sama."],
    [isRepeated("pin"), "Konfirmasi PIN tidak sama."],
  ]);
  return newUser(users, { ...form, email, isSocial: false, awaitsVerification: true });
}

const emailIn = (c: ApiCall) => field(c, "email").trim().toLowerCase();
