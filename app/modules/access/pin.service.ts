import { type ApiResponse, apiPost, resolveOutcome } from "@/core/api";
import { encryptText } from "@/core/cipher";
import { settings } from "@/core/settings";
import type { PinProof } from "./pinProof";

const repeatable = { handleError: true, isRepeatable: true };
const change = { handleError: true, asSnackBar: true };

/** Asks the server whether it accepts the PIN or the phone's biometric proof. */
export async function checkPinOrBiometric(proof: PinProof): Promise<boolean> {
  const fields = { ...proof, type: settings.environment };
  const response = await apiPost("/profile/check/pin-biometric", { ...repeatable, asSnackBar: true, fields });
  response.confirm();
  return response.data() === true;
}

/** Throws if the PIN is wrong. */
export async function checkPinEncrypted(pin: string, { handleError = true } = {}): Promise<void> {
  const fields = { data: encryptText(pin) };
  (await apiPost("/profile/pin/enc/check", { ...repeatable, handleError, fields })).confirm();
}

/** Returns the message that confirms the change, as `resetPinRequest` does. */
export function changePinRequest(oldPin: string, newPin: string, confirmation: string): Promise<string> {
  const fields = { old_pin: oldPin, new_pin: newPin, new_pin_confirmation: confirmation };
  return setPin(newPin, apiPost("/profile/pin/change", { ...change, fields }));
}

export function resetPinRequest(code: string, newPin: string, confirmation: string): Promise<string> {
  const fields = { code, pin: newPin, pin_confirmation: confirmation };
  return setPin(newPin, apiPost("/profile/pin/reset", { ...change, fields }));
}

/** Requests a code, which the member gets by e-mail. */
export async function forgotPinRequest(password: string, { asSnackBar = false } = {}): Promise<void> {
  const options = { ...repeatable, asSnackBar, fields: { password } };
  (await apiPost("/profile/pin/forgot", options)).confirmUnlessRefused();
}

/** Returns the message that confirms the change. If there is no response, checks whether the new PIN works. */
function setPin(newPin: string, request: Promise<ApiResponse>): Promise<string> {
  const confirmation = request.then((response) => response.confirmUnlessRefused());
  return resolveOutcome(confirmation, async () => {
    await checkPinEncrypted(newPin, { handleError: false });
    return "PIN berhasil diganti.";
  });
}
