import type { Coordinates } from "./location";

export type BiometricsOutcome = "success" | "cancel" | "fail" | "absent";
/** The account that the user chooses, or that he gets none. */
export type SocialSignInOutcome = { readonly email: string } | "cancel" | "fail";
export type PermissionAnswer = "granted" | "denied";
export type PermissionName = "camera" | "contacts" | "files" | "location" | "notifications" | "photos";

type Steering = {
  /** The true time, as a tester has set it. */
  now: Date | null;
  /** How far the phone's own clock is ahead of the true time, in milliseconds. */
  clockError: number;
  /** Of an installed app that is older or newer than this one. */
  buildNumber: number | null;
  online: boolean;
  biometrics: BiometricsOutcome;
  socialSignIn: SocialSignInOutcome;
  permissions: { [name in PermissionName]?: PermissionAnswer };
  /** Where the phone is. Nothing while its location service is off. */
  position: Coordinates | null;
  /** The stripes of the code that the camera sees, 1 for each black one. */
  barcode: string | null;
  /** What the app has put aside, in bytes. */
  cacheSize: number;
  /** How the phone draws its clock above the app. */
  isClockLight: boolean;
  linkListeners: Set<(url: string) => void>;
  visitListeners: Set<(url: string) => void>;
  networkListeners: Set<() => void>;
  keyboardListeners: Set<(height: number) => void>;
};

/** What stands in for the device in a browser. Only the sandbox changes it. */
export const steering: Steering = {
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
  isClockLight: false,
  linkListeners: new Set(),
  visitListeners: new Set(),
  networkListeners: new Set(),
  keyboardListeners: new Set(),
};

export class PermissionDenied extends Error {
  override name = "PermissionDenied";
  constructor(readonly permission: PermissionName) {
    super(`No permission for ${permission}`);
  }
}
