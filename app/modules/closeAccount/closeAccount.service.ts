import { ApiError, apiGet, apiPost, needsSignIn, resolveOutcome } from "@/core/api";
import { logError } from "@/core/log";
import { resetCurrentMember } from "@/core/member";
import { list } from "@/core/record";
import { deleteSecureValue, StorageKey, writeSecureValue } from "@/core/storage";
import { getProfile } from "@/modules/profile/profile.service";
import { type GivenReason, ReasonDeletionModel } from "@/modules/reason/reason.model";

export async function getDeletionReasons(signal: AbortSignal): Promise<readonly ReasonDeletionModel[]> {
  const response = await apiGet("/ref_reason_deletion", { signal });
  return response.data(list(ReasonDeletionModel, { required: true }));
}

/** The reason as the server gets it, and as the member sees it before confirming. */
export const descriptionOf = ({ reason, customReason }: GivenReason) => (reason.isCustom ? customReason : reason.name);

/** The request that closes the account. If it is refused because the session has expired, the account is still open. */
export const closingPath = "/profile/deletion/permanent";
let isBeingClosed = false;
/** Whether the request that closes the account is running. */
export const accountIsBeingClosed = () => isBeingClosed;

/**
 * Closes the account for good. If there is no response, the server may no longer know the member, and the app may find
 * that out only at its next start. `accountIsClosing` therefore stays stored until the account is known to be open.
 */
export async function deleteAccountPermanently(given: GivenReason): Promise<true> {
  isBeingClosed = true;
  await writeSecureValue(StorageKey.accountIsClosing, true).catch((error) => logError("accountIsClosing", error));
  const fields = { reason_id: String(given.reason.id), reason_description: descriptionOf(given) };
  const request = apiPost(closingPath, { handleError: true, fields }).finally(() => {
    isBeingClosed = false;
  });
  const confirmation = request.then((response) => {
    response.confirm();
    return true as const;
  });
  const isOpen = () => deleteSecureValue(StorageKey.accountIsClosing).then(() => undefined);
  const isClosed = () => getProfile().then(isOpen, (error) => needsSignIn(error) || undefined);
  return resolveOutcome(confirmation, isClosed).catch(async (error) => {
    if (error instanceof ApiError) await isOpen();
    else resetCurrentMember();
    throw error;
  });
}
