import { apiPost } from "@/core/api";
import type { IdempotentSender } from "@/core/idempotentSender";
import { sessionSignal } from "@/core/session";
import type { UserModel } from "@/modules/profile/profile.model";
import { getProfile } from "@/modules/profile/profile.service";
import { asBase64, type PickedFile } from "@/platform/files";

/** Sends the photo of an identity card. Each member has only three tries, so no photo may be sent twice. */
export async function uploadIdentityPhoto(
  photo: PickedFile,
  before: UserModel | null,
  sending: IdempotentSender<true>,
): Promise<true> {
  const session = sessionSignal();
  const fields = { foto: await asBase64(await photo.blob()), foto_description: "identitas" };
  // otherwise, the photo could be sent for another member, who has signed in meanwhile
  session.throwIfAborted();
  const upload = async () => {
    const response = await apiPost("/profile/verified/upload_identity/", { fields });
    response.confirmUnlessRefused();
    return true as const;
  };
  return sending.send(upload, async () => {
    const now = await getProfile();
    const isNew =
      now.verificationIdentityStatus !== before?.verificationIdentityStatus ||
      now.verificationIdentityCount !== before?.verificationIdentityCount;
    return isNew || undefined;
  });
}
