import { apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
  confirmPassword: string;
}

/** Promises the server's confirmation. */
export async function requestPasswordChange({ oldPassword, newPassword, confirmPassword }: PasswordChange) {
  const answer = await apiPost("/profile/password/change", {
    headers: async () => ({ ...(await authorizedHeaders()), "Content-Type": "application/json" }),
    fields: JSON.stringify({
      old_password: oldPassword,
      new_password: newPassword,
      new_password_confirmation: confirmPassword,
    }),
    handleError: true,
  });
  answer.confirm();
  return answer.message;
}
