import { type ApiResponse, apiPost } from "@/core/api";
import { encryptText } from "@/core/cipher";
import { authorizedHeaders } from "@/core/headers";
import { settings } from "@/core/settings";
import type { PinProof } from "./pinProof";

const options = { headers: authorizedHeaders, handleError: true };
const repeatable = { ...options, isRepeatable: true };
const change = { ...options, asSnackBar: true };

/** Whether the server takes the PIN, or the recognition by the phone, before money moves. */
export async function checkPinOrBiometric(proof: PinProof): Promise<boolean> {
  const fields = { ...proof, type: settings.environment };
  return (await apiPost("/profile/check/pin-biometric", { ...repeatable, asSnackBar: true, fields })).data() === true;
}

/** Fails when the PIN is wrong. */
export async function checkPinEncrypted(pin: string): Promise<void> {
  (await apiPost("/profile/pin/enc/check", { ...repeatable, fields: { data: encryptText(pin) } })).confirm();
}

/** Promises the server's confirmation, as the next one does. */
export async function changePinRequest(oldPin: string, newPin: string, confirmation: string): Promise<string> {
  const fields = { old_pin: oldPin, new_pin: newPin, new_pin_confirmation: confirmation };
  return confirmationIn(await apiPost("/profile/pin/change", { ...change, fields }));
}

export async function resetPinRequest(code: string, newPin: string, confirmation: string): Promise<string> {
  const fields = { code, pin: newPin, pin_confirmation: confirmation };
  return confirmationIn(await apiPost("/profile/pin/reset", { ...change, fields }));
}

/** Has a code sent to the member's e-mail address. */
export async function forgotPinRequest(password: string, { asSnackBar = false } = {}): Promise<void> {
  (await apiPost("/profile/pin/forgot", { ...repeatable, asSnackBar, fields: { password } })).data();
}

function confirmationIn(answer: ApiResponse): string {
  answer.data();
  return answer.message;
}
