import { isNative } from "./runtime";
import { type BiometricsOutcome, simulatedDevice } from "./simulatedDevice";

export type BiometricKind = "face" | "fingerprint" | "iris";

const plugin = () => import("@aparajita/capacitor-biometric-auth");

/**
 * Returns the kinds of biometrics that the phone has, or an empty list if the user has set up none that Android calls
 * strong. They protect money, and a photograph could deceive a weak face recognition.
 */
export async function getAvailableBiometrics(): Promise<BiometricKind[]> {
  if (!isNative) return simulatedDevice.biometrics === "absent" ? [] : ["fingerprint"];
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

/** Asks for the user's face or fingerprint. The phone's own PIN is not accepted instead. */
export async function authenticateBiometrics(): Promise<BiometricsOutcome> {
  if (!isNative) return simulatedDevice.biometrics;
  const { AndroidBiometryStrength, BiometricAuth, BiometryError, BiometryErrorType } = await plugin();
  try {
    await BiometricAuth.authenticate({
      reason: "Velunda need authenticate biometrics",
      androidTitle: "Authentication required",
      cancelTitle: "Cancel",
      // hides the button for the phone's own PIN, which iOS would offer after a failed attempt
      iosFallbackTitle: "",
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
