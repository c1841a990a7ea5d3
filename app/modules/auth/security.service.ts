import { apiPost } from "@/core/api";
import { type IdempotentSender, tryOut } from "@/core/idempotentSender";
import { requireMember } from "@/modules/profile/requireMember";
import { checkPassword } from "@/services/accounts.service";

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
  confirmPassword: string;
}

/**
 * Changes the password and returns a confirmation. Without a response, tries out the new password. If that gets no
 * response either, the next try begins with it, because the server refuses the old password after a change.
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
  const check = async () => checkPassword((await requireMember()).email ?? "", newPassword);
  return sender.send(request, tryOut(check, "Password berhasil diganti."), newPassword);
}
