import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex, utf8ToBytes } from "@noble/hashes/utils.js";
import { UserFacingError } from "@/core/api";
import { encryptText } from "@/core/cipher";
import { nowDateTime, serverTimeText } from "@/core/clock";
import { settings } from "@/core/settings";
import { requireMember } from "@/modules/profile/requireMember";
import { authenticateBiometrics } from "@/platform/biometrics";

/** The form fields that prove to the server that the member agrees: the PIN, or a signature by the phone. */
export type PinProof = { readonly pin: string } | { readonly "vl-signature": string; readonly "vl-timestamp": string };

export async function proofOfPin(pin: string): Promise<PinProof> {
  return { pin: encryptText(pin) };
}

/** Asks for the user's face or fingerprint, and returns a signature. Returns null if the user cancels. */
export async function proofOfBiometrics(): Promise<PinProof | null> {
  const outcome = await authenticateBiometrics();
  if (outcome === "cancel") return null;
  if (outcome !== "success") throw new UserFacingError("Biometrics failed");
  const user = await requireMember();
  const timestamp = serverTimeText(nowDateTime());
  const message = `${settings.biometricPrefix}${user.id}|${user.email}|${timestamp}`;
  return { "vl-signature": bytesToHex(sha256(utf8ToBytes(message))), "vl-timestamp": timestamp };
}
