import { apiPost } from "@/core/api";

/** Asks whether a member invites with this code; promises the server's confirmation, and fails with its refusal. */
export async function checkReferralCode(code: string, signal: AbortSignal): Promise<string> {
  return (await apiPost("/referral_code", { fields: { referral_code: code }, signal, isRepeatable: true })).confirm();
}
