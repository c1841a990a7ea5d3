import { isNative } from "./runtime";
import { type BiometricsOutcome, steering } from "./steering";

export type BiometricKind = "face" | "fingerprint" | "iris";

const plugin = () => import("@aparajita/capacitor-biometric-auth");

/**
 * What the phone can recognise its user by. Empty when nothing is set up. Money hangs on it, so a face that a photograph
 * could stand in for doesn't count: Android calls that kind weak.
 */
export async function getAvailableBiometrics(): Promise<BiometricKind[]> {
  if (!isNative) return steering.biometrics === "absent" ? [] : ["fingerprint"];
  const { BiometricAuth, BiometryType } = await plugin();
  const { strongBiometryIsAvailable, biometryTypes } = await BiometricAuth.checkBiometry();
  const kinds: { [type: number]: BiometricKind } = {
    [BiometryType.faceId]: "face",
    [BiometryType.faceAuthentication]: "face",
    [BiometryType.touchId]: "fingerprint",
    [BiometryType.fingerprintAuthentication]: "fingerprint",
    [BiometryType.irisAuthentication]: "iris",
  };
  return strongBiometryIsAvailable ? biometryTypes.flatMap((type) => kinds[type] ?? []) : [];
}

/** Asks for the user's face or finger, never for the phone's own PIN in its place. */
export async function authenticateBiometrics(): Promise<BiometricsOutcome> {
  if (!isNative) return steering.biometrics;
  const { AndroidBiometryStrength, BiometricAuth, BiometryError, BiometryErrorType } = await plugin();
  try {
    await BiometricAuth.authenticate({
      reason: "Velunda need authenticate biometrics",
      androidTitle: "Authentication required",
      cancelTitle: "Cancel",
      androidConfirmationRequired: true,
      androidBiometryStrength: AndroidBiometryStrength.strong,
    });
    return "success";
  } catch (error) {
    switch (error instanceof BiometryError && error.code) {
      case BiometryErrorType.userCancel:
      case BiometryErrorType.systemCancel:
      case BiometryErrorType.appCancel:
      case BiometryErrorType.userFallback:
        return "cancel";
      case BiometryErrorType.biometryNotAvailable:
      case BiometryErrorType.biometryNotEnrolled:
      case BiometryErrorType.passcodeNotSet:
        return "absent";
      default:
        return "fail";
    }
  }
}
