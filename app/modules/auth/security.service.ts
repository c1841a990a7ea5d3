import { apiPost, resolveOutcome } from "@/core/api";
import { signedInMember } from "@/modules/profile/signedInMember";
import { checkPassword } from "@/services/accounts.service";

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
  confirmPassword: string;
}

/** Changes the password and returns a confirmation. Without a response, tries out the new password. */
export function requestPasswordChange({ oldPassword, newPassword, confirmPassword }: PasswordChange): Promise<string> {
  const request = apiPost("/profile/password/change", {
    json: {
      old_password: oldPassword,
      new_password: newPassword,
      new_password_confirmation: confirmPassword,
    },
    handleError: true,
  });
  const confirmation = request.then((response) => response.confirm());
  return resolveOutcome(confirmation, async () => {
    const member = await signedInMember();
    if (!member?.email) return undefined;
    await checkPassword(member.email, newPassword);
    return "Password berhasil diganti.";
  });
}
