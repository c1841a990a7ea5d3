import { randomUUID } from "node:crypto";
import { type Api, type ApiCall, member, ok, Refusal, refuse } from "../api";
import { type Given, oneOf, text } from "../contract";
import { createToken } from "../tokens";
import { newUser, type User } from "../world/users";

/** The token with which Google or Apple confirms who the user is. */
const social = { form: { provider: oneOf("google", "apple"), token: text } };

/** The type of the device. The marketplace accepts only this value, even from iPhones. */
const device = oneOf("android");

export function accountRoutes(api: Api) {
  api.post("/login", { form: { email: text, password: text } }, (c, { email, password }) => {
    const user = userWith(c, email);
    if (user?.password !== password) return refuse(422, "Email atau password salah.");
    return letIn(c, user);
  });

  api.post("/social_login", social, (c, proof) => {
    const user = userWith(c, emailOfToken(proof));
    return user ? letIn(c, user) : refuse(404, "Akun belum terdaftar, silakan daftar dulu.");
  });

  api.post("/social_register", social, (c, proof) => {
    const email = emailOfToken(proof);
    if (userWith(c, email)) return refuse(422, "Email sudah terdaftar, silakan masuk.");
    const [name = ""] = email.split("@");
    const { users } = c.var.world;
    // The password is random: the member chooses one when completing the profile.
    const user = newUser(users, {
      name,
      email,
      password: randomUUID(),
      isSocial: true,
      appleId: proof.provider === "apple" ? randomUUID() : undefined,
    });
    users.set(user.id, user);
    return letIn(c, user, "Selamat datang di Velunda.");
  });

  api.post("/password/forgot", { form: { email: text } }, (c, { email }) =>
    userWith(c, email)
      ? ok(null, "Cek email kamu untuk mengatur ulang password.")
      : refuse(404, "Email tidak terdaftar."),
  );

  api.post("/logout", { form: { device, install_id: text } }, (c, { install_id }) => {
    member(c);
    c.var.world.endedTokens.add(c.req.header("authorization")?.replace(/^Bearer /, "") ?? "");
    c.var.world.pushTokens.delete(install_id);
    return ok();
  });

  api.post("/token/firebase", { form: { device, install_id: text, token: text } }, (c, { install_id, token }) => {
    c.var.world.pushTokens.set(install_id, { user: member(c), token });
    return ok();
  });
}

function userWith(c: ApiCall, email: string): User | undefined {
  const wanted = email.trim().toLowerCase();
  return [...c.var.world.users.values()].find((user) => user.email === wanted);
}

function letIn(c: ApiCall, user: User, message = "Berhasil masuk"): Response {
  if (user.awaitsVerification) return refuse(422, "Silahkan verifikasi akun anda.");
  if (user.isSuspended) return refuse(902, "Akun kamu ditangguhkan.");
  return Response.json({ success: true, message, access_token: createToken(c.var.settings, user) });
}

/**
 * Returns the e-mail address in a token. When the app runs against the sandbox, it sends tokens such as
 * "google:tamu@velunda.test" in place of real ones.
 */
function emailOfToken({ provider, token }: Given<typeof social>): string {
  const [source, email] = token.split(":");
  if (email && source === provider) return email;
  throw new Refusal(422, "Token tidak valid.");
}
