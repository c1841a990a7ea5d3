import { apiPost, nullIfRefused } from "@/core/api";
import type { IdempotentSender } from "@/core/idempotentSender";
import { requireMember } from "@/modules/profile/requireMember";
import { checkPassword } from "@/services/accounts.service";

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
  confirmPassword: string;
}

/**
 * Changes the password and returns a confirmation. Without a response, tries out the new password. The next try begins
 * with the same check, because the server refuses the old password after a change.
 */
export function requestPasswordChange(
  sender: IdempotentSender<string>,
  { oldPassword, newPassword, confirmPassword }: PasswordChange,
): Promise<string> {
  const request = async () => {
    const response = await apiPost("/profile/password/change", {
      json: {
        old_password: oldPassword,
        new_password: newPassword,
        new_password_confirmation: confirmPassword,
      },
      handleError: true,
    });
    return response.confirm();
  };
  const look = async () => {
    const { email } = await requireMember();
    const check = checkPassword(email ?? "", newPassword).then(() => "Password berhasil diganti.");
    return (await nullIfRefused(check)) ?? undefined;
  };
  return sender.send(request, look, newPassword);
}
