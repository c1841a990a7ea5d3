import { randomUUID } from "node:crypto";
import { type Api, type ApiCall, field, member, ok, Refusal, refuse } from "../api";
import { createToken } from "../tokens";
import { newUser, type User } from "../world/users";

export function accountRoutes(api: Api) {
  api.post("/login", (c) => {
    const user = userWith(c, field(c, "email"));
    if (!user || user.password !== field(c, "password")) return refuse(422, "Email atau password salah.");
    return letIn(c, user);
  });

  api.post("/social_login", (c) => {
    const user = userWith(c, emailOfToken(c));
    return user ? letIn(c, user) : refuse(404, "Akun belum terdaftar, silakan daftar dulu.");
  });

  api.post("/social_register", (c) => {
    const email = emailOfToken(c);
    if (userWith(c, email)) return refuse(422, "Email sudah terdaftar, silakan masuk.");
    const [name = ""] = email.split("@");
    const { users } = c.var.world;
    // Nobody knows the password until the profile is completed.
    const user = newUser(users, {
      name,
      email,
      password: randomUUID(),
      isSocial: true,
      appleId: field(c, "provider") === "apple" ? randomUUID() : undefined,
    });
    users.set(user.id, user);
    return letIn(c, user, "Selamat datang di Velunda.");
  });

  api.post("/password/forgot", (c) =>
    userWith(c, field(c, "email"))
      ? ok(null, "Cek email kamu untuk mengatur ulang password.")
      : refuse(404, "Email tidak terdaftar."),
  );

  api.post("/logout", (c) => {
    member(c);
    c.var.world.endedTokens.add(c.req.header("authorization")?.replace(/^Bearer /, "") ?? "");
    c.var.world.pushTokens.delete(field(c, "install_id"));
    return ok();
  });

  api.post("/token/firebase", (c) => {
    c.var.world.pushTokens.set(field(c, "install_id"), { user: member(c), token: field(c, "token") });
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

/** The app's stand-ins for Google and Apple give "google:" or "apple:" and the address for a token. */
function emailOfToken(c: ApiCall): string {
  const [provider, email] = field(c, "token").split(":");
  if (email && provider && ["google", "apple"].includes(provider) && provider === field(c, "provider")) return email;
  throw new Refusal(422, "Token tidak valid.");
}
