import { apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { asBase64, type PickedFile } from "@/platform/files";
import type { UserModel } from "../profile/profile.model";
import { getProfile } from "../profile/profile.service";

/** Hands in the photo of an identity card. Each member may do it three times, so a lost answer is looked for first. */
export async function uploadIdentityPhoto(photo: PickedFile, before: UserModel | null): Promise<true> {
  const fields = { foto: await asBase64(await photo.blob()), foto_description: "identitas" };
  const request = apiPost("/profile/verified/upload_identity/", { headers: authorizedHeaders, fields });
  const confirmation = request.then((answer) => {
    answer.confirm();
    return true as const;
  });
  return orFindOut(confirmation, async () => {
    const now = await getProfile(new AbortController().signal);
    const isNew =
      now.verificationIdentityStatus !== before?.verificationIdentityStatus ||
      now.verificationIdentityCount !== before?.verificationIdentityCount;
    return isNew || undefined;
  });
}
