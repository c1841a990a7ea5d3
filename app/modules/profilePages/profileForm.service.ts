import { apiPost, resolveOutcome } from "@/core/api";
import { getProfile } from "@/modules/profile/profile.service";
import type { PickedFile } from "@/platform/files";
import { type AccountDetails, accountDetailsOf, isSameAccount, profileOf } from "./accountDetails";

/**
 * Saves the personal data that a member has changed. The request contains all fields, so the changes are applied to the
 * latest profile: otherwise old values would undo changes from another phone. Returns a confirmation. If there is no
 * response, checks whether the profile has the changes.
 */
export async function submitProfileUpdate(changes: Partial<AccountDetails>, signal: AbortSignal): Promise<string> {
  const member = await getProfile(signal);
  const details = { ...accountDetailsOf(member), ...changes };
  const { gender, ...texts } = profileOf(details);
  const fields = { ...texts, phone: member.phone ?? "", ...(gender && { gender: String(gender) }) };
  const confirmed = "Data profile berhasil diperbarui.";
  return resolveOutcome(
    apiPost("/profile/update", { fields }).then((response) => response.confirmUnlessRefused() || confirmed),
    async () => (isSameAccount(accountDetailsOf(await getProfile()), details) ? confirmed : undefined),
  );
}

/** Uploads a new profile picture. If there is no response, checks whether the picture's path has changed. */
export async function uploadProfilePicture(picture: PickedFile, last: string | null): Promise<void> {
  const files = [{ fieldName: "image", files: [picture] }];
  await resolveOutcome(
    apiPost("/profile/upload_profile_picture", { files }).then((response) => response.confirm()),
    async () => ((await getProfile()).profilePicturePath === last ? undefined : ""),
  );
}
