/*
 * Changes a member's password after checking the old one, and fills in the profile of a social
 * sign-in. Both routes write straight to the member's user object.
 */
import { accountForm, checkRules, isStrongPassword, readAccountForm } from "../accountForm";
import { type Api, member, ok, refuse } from "../api";
import { text } from "../contract";
import { userJson } from "../records/user";

/** Changes the password, and completes accounts that were created through a social sign-in. */
export function securityRoutes(api: Api) {
  const change = { old_password: text, new_password: text, new_password_confirmation: text };
  api.post("/profile/password/change", { json: change }, (c, { new_password: password, ...given }) => {
    const user = member(c);
    // Each pair holds a condition and the message for when it is false. No result is looked at
    // here, so the assignment below relies on `checkRules` to end a failing request.
    checkRules([
      [given.old_password === user.password, "Password lama salah."],
      [isStrongPassword(password), "Password baru tidak memenuhi syarat."],
      [password === given.new_password_confirmation, "Konfirmasi password baru tidak sama."],
    ]);
    user.password = password;
    return ok(null, "Password berhasil diganti.");
  });

  api.post("/profile/social/update", { form: accountForm }, (c, form) => {
    const user = member(c);
    // A pin marks a finished profile, so a social account that has one can't be filled in again.
    if (!user.isSocial || user.pin) return refuse(422, "Profil kamu sudah lengkap.");
    Object.assign(user, readAccountForm(c, form));
    return ok(userJson(c.var.world, user), "Profil berhasil disimpan.");
  });
}
