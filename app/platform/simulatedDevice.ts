import type { Coordinates } from "./location";
import type { PermissionName } from "./permissions";

export type BiometricsOutcome = "success" | "cancel" | "fail" | "absent";
/** The account that the user chooses, or why there is none. */
export type SocialSignInOutcome = { readonly email: string } | "cancel" | "fail";
export type PermissionAnswer = "granted" | "denied";

interface SimulatedDevice {
  /** The time that a tester has set. */
  now: Date | null;
  /** How many milliseconds the phone's own clock is ahead of the true time. */
  clockError: number;
  /** The build number to report instead of the app's own, to simulate an older or newer app. */
  buildNumber: number | null;
  online: boolean;
  biometrics: BiometricsOutcome;
  socialSignIn: SocialSignInOutcome;
  permissions: { [name in PermissionName]?: PermissionAnswer };
  /** The phone's position. Null while its location service is off. */
  position: Coordinates | null;
  /** The barcode that the camera sees, with 1 for each black stripe and 0 for each white one. */
  barcode: string | null;
  /** How many bytes the app has stored. */
  cacheSize: number;
  /** Whether the phone draws its clock above the app in white. */
  isStatusBarTextWhite: boolean;
  linkListeners: Set<(url: string) => void>;
  visitListeners: Set<(url: string) => void>;
  networkListeners: Set<() => void>;
  keyboardListeners: Set<(height: number) => void>;
}

/** The state of the device that a browser simulates. Testers change it through `window.sandbox`. */
export const simulatedDevice: SimulatedDevice = {
  now: null,
  clockError: 0,
  buildNumber: null,
  online: true,
  biometrics: "absent",
  socialSignIn: { email: "baru@velunda.test" },
  permissions: {},
  position: { latitude: -6.1754, longitude: 106.8272 },
  barcode: null,
  cacheSize: 1_572_864,
  isStatusBarTextWhite: false,
  linkListeners: new Set(),
  visitListeners: new Set(),
  networkListeners: new Set(),
  keyboardListeners: new Set(),
};
