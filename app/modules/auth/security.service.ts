import { apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { signedInMember } from "@/modules/profile/signedInMember";
import { checkPassword } from "./accounts.service";

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
  confirmPassword: string;
}

/** Promises the server's confirmation. When that got lost, the new password itself tells whether it holds. */
export function requestPasswordChange({ oldPassword, newPassword, confirmPassword }: PasswordChange): Promise<string> {
  const request = apiPost("/profile/password/change", {
    headers: async () => ({ ...(await authorizedHeaders()), "Content-Type": "application/json" }),
    fields: JSON.stringify({
      old_password: oldPassword,
      new_password: newPassword,
      new_password_confirmation: confirmPassword,
    }),
    handleError: true,
  });
  const confirmation = request.then((answer) => answer.confirm());
  return orFindOut(confirmation, async () => {
    const member = await signedInMember();
    if (!member?.email) return undefined;
    await checkPassword(member.email, newPassword);
    return "Password berhasil diganti.";
  });
}
