import type { Coordinates } from "./location";
import {
  type BiometricsOutcome,
  type PermissionAnswer,
  type PermissionName,
  type SocialSignInOutcome,
  steering,
} from "./steering";

declare global {
  interface Window {
    /** The device in the tester's hand. Only the sandbox has it. */
    sandbox?: typeof sandbox;
  }
}

type Settings = Partial<
  Pick<
    typeof steering,
    "clockError" | "buildNumber" | "online" | "biometrics" | "socialSignIn" | "permissions" | "position" | "barcode"
  >
> & {
  clock?: { set: string; at: number };
};

// The tab remembers, because tests reload the page.
const storageKey = "velunda-sandbox";
const settings: Settings = JSON.parse(sessionStorage.getItem(storageKey) ?? "{}");
apply();

const sandbox = {
  /** Sets the true time. */
  setNow(isoText: string) {
    // Without a zone it is Jakarta time, like every time in the app. A date alone means the day's beginning.
    const moment = isoText.includes(":") ? isoText : `${isoText}T00:00`;
    const time = new Date(/(Z|[+-]\d\d:?\d\d)$/i.test(moment) ? moment : `${moment}+07:00`);
    if (Number.isNaN(time.getTime())) throw new TypeError(`Not a time: ${isoText}`);
    change({ clock: { set: time.toISOString(), at: Date.now() } });
  },
  /** Puts the phone's own clock wrong, as players do for a game: minutes ahead of the true time, or behind it. */
  setClockError(minutes: number) {
    change({ clockError: minutes * 60_000 });
  },
  setBuildNumber(buildNumber: number) {
    change({ buildNumber });
  },
  setOnline(online: boolean) {
    change({ online });
    for (const listener of steering.networkListeners) listener();
  },
  /** Browsers for tests have no keyboard on the screen. */
  setKeyboardHeight(height: number) {
    for (const listener of steering.keyboardListeners) listener(height);
  },
  /** A link from outside that opens the running app. */
  openLink(url: string) {
    for (const listener of steering.linkListeners) listener(url);
  },
  /** The web page that is open inside the app goes on to another address. Frames keep theirs to themselves. */
  visit(url: string) {
    for (const listener of steering.visitListeners) listener(url);
  },
  setBiometrics(biometrics: BiometricsOutcome) {
    change({ biometrics });
  },
  /** What comes of the next sign-ins with Google or Apple. */
  setSocialSignIn(socialSignIn: SocialSignInOutcome) {
    change({ socialSignIn });
  },
  setPermission(name: PermissionName, answer: PermissionAnswer) {
    change({ permissions: { ...settings.permissions, [name]: answer } });
  },
  /** Where the phone is. Nothing switches its location service off. */
  setPosition(position: Coordinates | null) {
    change({ position });
  },
  /** Whether clock and battery above the app are white. */
  isClockLight: () => steering.isClockLight,
  /** Holds the label of a parcel before the camera. */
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
  Object.assign(steering, rest);
  if (!clock) return;
  // As clocks do, it runs on from the time that was set.
  const now = () => new Date(Date.parse(clock.set) + Date.now() - clock.at);
  Object.defineProperty(steering, "now", { get: now, configurable: true });
}
