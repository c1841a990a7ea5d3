import { apiPost } from "@/core/api";
import { publicHeaders } from "@/core/headers";

/** Checks whether the referral code exists. Returns the server's confirmation, and throws its refusal. */
export async function checkReferralCode(code: string, signal: AbortSignal): Promise<string> {
  const options = { headers: publicHeaders, fields: { referral_code: code }, signal, isRepeatable: true };
  return (await apiPost("/referral_code", options)).confirm();
}
