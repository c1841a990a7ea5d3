import { existsSync } from "node:fs";
import type { CapacitorConfig } from "@capacitor/cli";
import type { KeyboardResize } from "@capacitor/keyboard";
import { loadEnv } from "vite";
import project from "./package.json" with { type: "json" };

const plugins = Object.keys(project.dependencies);
const { VITE_STORE_ID } = loadEnv("production", import.meta.dirname);

/** These two plugins crash an iOS app at its start if the app isn't registered with Firebase. */
const needFirebase = ["@capacitor-firebase/app", "@capacitor-firebase/remote-config"];
const hasFirebase = existsSync(`${import.meta.dirname}/tools/native/ios/App/App/GoogleService-Info.plist`);

/**
 * Plugins that our iOS app leaves out. The barcode scanner isn't available as a Swift package, which our project needs;
 * the app reads codes itself.
 */
const missingOnIos = ["@capacitor-mlkit/barcode-scanning", ...(hasFirebase ? [] : needFirebase)];

/** Xcode identifies packages by the names of their folders, and Firebase's have general names, such as "app". */
const renamed = plugins.filter((name) => name.startsWith("@capacitor-firebase/"));

const config: CapacitorConfig = {
  appId: VITE_STORE_ID || "com.velunda.app",
  appName: "Velunda",
  webDir: "dist",
  zoomEnabled: true,
  ios: {
    includePlugins: plugins.filter((name) => !missingOnIos.includes(name)),
  },
  experimental: {
    ios: { spm: { packageOptions: Object.fromEntries(renamed.map((name) => [name, { symlink: true }])) } },
  },
  plugins: {
    // Pages keep their height under the keyboard, and move up what must stay visible.
    Keyboard: { resize: "none" as KeyboardResize },
    // The app hides the launch screen once it has something to show. This time limit hides it if the app fails to
    // start.
    SplashScreen: { launchShowDuration: 15_000 },
    // Dark text and icons on the app's light background, also in the phone's dark mode.
    SystemBars: { style: "LIGHT", initialViewportFitValueHint: "cover" },
    // While the app is open, `app/push.ts` decides which notifications are shown.
    FirebaseMessaging: { presentationOptions: [] },
    // The SDKs of the other providers are left out of the app.
    SocialLogin: { providers: { google: true, apple: true, facebook: false, twitter: false } },
    LocalNotifications: { smallIcon: "ic_notification", iconColor: "#2F2F2F" },
  },
};

export default config;
