import { checkRules, isStrongPassword, readAccountForm } from "../accountForm";
import { type Api, field, member, ok, refuse } from "../api";
import { userJson } from "../records/user";

/** What members do about their password. */
export function securityRoutes(api: Api) {
  api.post("/profile/password/change", (c) => {
    const user = member(c);
    const password = field(c, "new_password");
    checkRules([
      [field(c, "old_password") === user.password, "Password lama salah."],
      [isStrongPassword(password), "Password baru tidak memenuhi syarat."],
      [password === field(c, "new_password_confirmation"), "Konfirmasi password baru tidak sama."],
    ]);
    user.password = password;
    return ok(null, "Password berhasil diubah.");
  });

  api.post("/profile/social/update", (c) => {
    const user = member(c);
    if (!user.isSocial || user.pin) return refuse(422, "Profil kamu sudah lengkap.");
    Object.assign(user, readAccountForm(c));
    return ok(userJson(c.var.world, user), "Profil berhasil disimpan.");
  });
}
