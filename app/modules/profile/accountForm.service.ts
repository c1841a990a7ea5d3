/*
 * Sends a member's details or his new picture to the server as a form post. Both functions pair
 * the request with a second look at the profile, which tells whether a change arrived when the
 * answer got lost.
 */
import { apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { PickedFile } from "@/platform/files";
import { formatDate } from "@/ui/format/dates";
import { type AccountDetails, accountDetailsOf, isSameAccount } from "./accountDetails";
import { getProfile } from "./profile.service";

/** Saves what a member tells of himself. Promises the server's confirmation; when it gets lost, the profile tells. */
export function submitProfileUpdate(details: AccountDetails, phone: string): Promise<string> {
  const { name, birthPlace, birthDate, gender } = details;
  // Name and phone are always sent. An empty birth place and a missing gender or birth date are
  // left out instead of going as empty fields; gender 1 goes as the text "1".
  const fields = {
    name,
    phone,
    ...(gender && { gender: String(gender) }),
    ...(birthPlace && { pob: birthPlace }),
    ...(birthDate && { dob: formatDate(birthDate, "iso") }),
  };
  const confirmed = "Data profile berhasil diperbarui.";
  // The comparison ignores the case of letters and doesn't cover the phone.
  return orFindOut(
    apiPost("/profile/update", { headers: authorizedHeaders, fields }).then((answer) => answer.confirm() || confirmed),
    async () => (isSameAccount(accountDetailsOf(await getProfile()), details) ? confirmed : undefined),
  );
}

/** The same for his picture, which has another address then. */
export async function uploadProfilePicture(picture: PickedFile, last: string | null): Promise<void> {
  const files = [{ fieldName: "image", files: [picture] }];
  // `last` must be the path from before the upload: a path that still equals it means that no new
  // picture has arrived.
  await orFindOut(
    apiPost("/profile/upload_profile_picture", { headers: authorizedHeaders, files }).then((answer) =>
      answer.confirm(),
    ),
    async () => ((await getProfile()).profilePicturePath === last ? undefined : ""),
  );
}
