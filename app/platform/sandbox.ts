import type { Coordinates } from "./location";
import type { PermissionName } from "./permissions";
import {
  type BiometricsOutcome,
  type PermissionAnswer,
  type SocialSignInOutcome,
  simulatedDevice,
} from "./simulatedDevice";

declare global {
  interface Window {
    /** Controls the simulated device. Only the sandbox has it. */
    sandbox?: typeof sandbox;
  }
}

type Settings = Partial<
  Pick<
    typeof simulatedDevice,
    "clockError" | "buildNumber" | "online" | "biometrics" | "socialSignIn" | "permissions" | "position" | "barcode"
  >
> & {
  clock?: { set: string; at: number };
};

// Settings are kept in the tab's session storage, because tests reload the page.
const storageKey = "velunda-sandbox";
const settings: Settings = JSON.parse(sessionStorage.getItem(storageKey) ?? "{}");
apply();

const sandbox = {
  /** Sets the time that the app uses as the current time. */
  setNow(isoText: string) {
    // A text without a time zone is in Jakarta time, like every time in the app. A date alone means the beginning of
    // that day.
    const moment = isoText.includes(":") ? isoText : `${isoText}T00:00`;
    const time = new Date(/(Z|[+-]\d\d:?\d\d)$/i.test(moment) ? moment : `${moment}+07:00`);
    if (Number.isNaN(time.getTime())) throw new TypeError(`Not a time: ${isoText}`);
    change({ clock: { set: time.toISOString(), at: Date.now() } });
  },
  /**
   * Sets the phone's own clock wrong, as players do for a game: minutes ahead of the true time, or behind if negative.
   */
  setClockError(minutes: number) {
    change({ clockError: minutes * 60_000 });
  },
  setBuildNumber(buildNumber: number) {
    change({ buildNumber });
  },
  setOnline(online: boolean) {
    change({ online });
    for (const listener of simulatedDevice.networkListeners) listener();
  },
  /** Simulates the on-screen keyboard, which test browsers don't have. */
  setKeyboardHeight(height: number) {
    for (const listener of simulatedDevice.keyboardListeners) listener(height);
  },
  /** Opens a link from outside the app, while the app is running. */
  openLink(url: string) {
    for (const listener of simulatedDevice.linkListeners) listener(url);
  },
  /** Simulates that the web page inside the app moves on to another address. Frames don't report this in browsers. */
  visit(url: string) {
    for (const listener of simulatedDevice.visitListeners) listener(url);
  },
  setBiometrics(biometrics: BiometricsOutcome) {
    change({ biometrics });
  },
  /** Sets the outcome of the next sign-ins with Google or Apple. */
  setSocialSignIn(socialSignIn: SocialSignInOutcome) {
    change({ socialSignIn });
  },
  setPermission(name: PermissionName, answer: PermissionAnswer) {
    change({ permissions: { ...settings.permissions, [name]: answer } });
  },
  /** Sets the phone's position. Null turns its location service off. */
  setPosition(position: Coordinates | null) {
    change({ position });
  },
  /** Whether the phone's clock and battery are drawn in white above the app. */
  isStatusBarTextWhite: () => simulatedDevice.isStatusBarTextWhite,
  /** Shows the barcode of a parcel to the camera. */
  async showBarcode(text: string) {
    const { barsOf } = await import("./code128");
    change({ barcode: barsOf(text) });
  },
};
window.sandbox = sandbox;

function change(changes: Settings) {
  Object.assign(settings, changes);
  sessionStorage.setItem(storageKey, JSON.stringify(settings));
  apply();
}

function apply() {
  const { clock, ...rest } = settings;
  Object.assign(simulatedDevice, rest);
  if (!clock) return;
  // The clock runs on from the time that was set.
  const now = () => new Date(Date.parse(clock.set) + Date.now() - clock.at);
  Object.defineProperty(simulatedDevice, "now", { get: now, configurable: true });
}
