import { existsSync } from "node:fs";
import type { CapacitorConfig } from "@capacitor/cli";
import type { KeyboardResize } from "@capacitor/keyboard";
import { loadEnv } from "vite";
import project from "./package.json" with { type: "json" };

const plugins = Object.keys(project.dependencies);
const { VITE_STORE_ID } = loadEnv("production", import.meta.dirname);

/** These two end an iOS app at once when it isn't registered with Firebase. */
const needFirebase = ["@capacitor-firebase/app", "@capacitor-firebase/remote-config"];
const hasFirebase = existsSync(`${import.meta.dirname}/tools/native/ios/App/App/GoogleService-Info.plist`);

/** Its makers don't pack it for our kind of iOS project; there the app reads codes by itself. */
const missingOnIos = ["@capacitor-mlkit/barcode-scanning", ...(hasFirebase ? [] : needFirebase)];

/** Xcode tells packages apart by their folder's name, and Firebase's are called "app" or "messaging". */
const renamed = plugins.filter((name) => name.startsWith("@capacitor-firebase/"));

const config: CapacitorConfig = {
  appId: VITE_STORE_ID || "com.velunda.app",
  appName: "Velunda",
  webDir: "dist",
  zoomEnabled: true,
  ios: {
    // Otherwise iOS pushes the whole page up for the keyboard, which the app makes room for by itself.
    scrollEnabled: false,
    includePlugins: plugins.filter((name) => !missingOnIos.includes(name)),
  },
  experimental: {
    ios: { spm: { packageOptions: Object.fromEntries(renamed.map((name) => [name, { symlink: true }])) } },
  },
  plugins: {
    // Pages keep their height under the keyboard and lift what must stay visible.
    Keyboard: { resize: "none" as KeyboardResize },
    // The app takes the launch screen away when it has something to show. If it can't even begin, time does.
    SplashScreen: { launchShowDuration: 15_000 },
    // Dark signs on the app's light ground, in the phone's dark mode too.
    SystemBars: { style: "LIGHT", initialViewportFitValueHint: "cover" },
    // While the app is open it shows messages itself, unless one looks at what they are about.
    FirebaseMessaging: { presentationOptions: [] },
    // The others' kits stay out of the app.
    SocialLogin: { providers: { google: true, apple: true, facebook: false, twitter: false } },
    LocalNotifications: { smallIcon: "ic_notification", iconColor: "#2F2F2F" },
  },
};

export default config;
