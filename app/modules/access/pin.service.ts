import { type ApiResponse, apiPost } from "@/core/api";
import { encryptText } from "@/core/cipher";
import { type IdempotentSender, tryOut } from "@/core/idempotentSender";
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

type PinSender = IdempotentSender<string>;

/** Returns the message that confirms the change, as `resetPinRequest` does. */
export function changePinRequest(sender: PinSender, oldPin: string, newPin: string, confirmation: string) {
  const fields = { old_pin: oldPin, new_pin: newPin, new_pin_confirmation: confirmation };
  return setPin(sender, newPin, () => apiPost("/profile/pin/change", { ...change, fields }));
}

export function resetPinRequest(sender: PinSender, code: string, newPin: string, confirmation: string) {
  const fields = { code, pin: newPin, pin_confirmation: confirmation };
  return setPin(sender, newPin, () => apiPost("/profile/pin/reset", { ...change, fields }));
}

/** Requests a code, which the member gets by e-mail. */
export async function forgotPinRequest(password: string, { asSnackBar = false } = {}): Promise<void> {
  const options = { ...repeatable, asSnackBar, fields: { password } };
  (await apiPost("/profile/pin/forgot", options)).confirmUnlessRefused();
}

/**
 * If there is no response, tries out the new PIN. If that gets no response either, the next try begins with it, because
 * the old PIN and the code no longer work after a change. `isDoneOnce` would not do: it would also try out the new PIN
 * after each mistyped code, and a few wrong PINs lock the PIN.
 */
function setPin(sender: PinSender, newPin: string, request: () => Promise<ApiResponse>): Promise<string> {
  const look = tryOut(() => checkPinEncrypted(newPin, { handleError: false }), "PIN berhasil diganti.");
  return sender.send(async () => (await request()).confirmUnlessRefused(), look, newPin);
}
