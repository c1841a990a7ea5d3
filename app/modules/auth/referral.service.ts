import { apiPost } from "@/core/api";

/** Checks whether the referral code exists. Returns the server's confirmation, and throws its refusal. */
export async function checkReferralCode(code: string, signal: AbortSignal): Promise<string> {
  return (await apiPost("/referral_code", { fields: { referral_code: code }, signal, isRepeatable: true })).confirm();
}
