import { apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { PickedFile } from "@/platform/files";
import { type AccountDetails, accountDetailsOf, isSameAccount, profileOf } from "./accountDetails";
import { getProfile } from "./profile.service";

/**
 * Saves what a member has changed of himself. The server takes all or nothing, so the changes lie over what it knows now:
 * no old name comes back. Promises the server's confirmation; when it gets lost, the profile tells.
 */
export async function submitProfileUpdate(changes: Partial<AccountDetails>, signal: AbortSignal): Promise<string> {
  const member = await getProfile(signal);
  const details = { ...accountDetailsOf(member), ...changes };
  const { gender, ...texts } = profileOf(details);
  const fields = { ...texts, phone: member.phone ?? "", ...(gender && { gender: String(gender) }) };
  const confirmed = "Data profile berhasil diperbarui.";
  return orFindOut(
    apiPost("/profile/update", { headers: authorizedHeaders, fields }).then(
      (answer) => answer.confirmUnlessRefused() || confirmed,
    ),
    async () => (isSameAccount(accountDetailsOf(await getProfile()), details) ? confirmed : undefined),
  );
}

/** The same for his picture, which has another address then. */
export async function uploadProfilePicture(picture: PickedFile, last: string | null): Promise<void> {
  const files = [{ fieldName: "image", files: [picture] }];
  await orFindOut(
    apiPost("/profile/upload_profile_picture", { headers: authorizedHeaders, files }).then((answer) =>
      answer.confirm(),
    ),
    async () => ((await getProfile()).profilePicturePath === last ? undefined : ""),
  );
}
