import { App } from "@capacitor/app";
import { isAndroid, isIos, isNative, unsubscribe, unsubscribeAll } from "./runtime";

/**
 * Calls the listener for Android's "back", by key or by swipe. With a listener, the system itself does nothing more.
 */
export function onBack(listener: () => void): () => void {
  return unsubscribe(App.addListener("backButton", listener));
}

/** Calls the listener when the user leaves the app or returns to it. */
export function onActiveChange(listener: (isActive: boolean) => void): () => void {
  if (!isNative) {
    // in browsers, the plugin would miss each event until its code has loaded
    const tell = () => listener(!document.hidden);
    document.addEventListener("visibilitychange", tell);
    return () => document.removeEventListener("visibilitychange", tell);
  }
  if (!isIos) return unsubscribe(App.addListener("appStateChange", ({ isActive }) => listener(isActive)));
  // on iOS, `appStateChange` also comes when the system asks the user something, for example for a permission
  return unsubscribeAll(
    unsubscribe(App.addListener("pause", () => listener(false))),
    unsubscribe(App.addListener("resume", () => listener(true))),
  );
}

/** Hides the system's launch screen. Call it once the app has something to show. */
export async function hideLaunchScreen(): Promise<void> {
  if (!isNative) return;
  const { SplashScreen } = await import("@capacitor/splash-screen");
  await SplashScreen.hide();
}

/**
 * Sets a maximum scale, so that iOS doesn't zoom in when the user taps a text field. iOS ignores this maximum when the
 * user zooms with two fingers. Other systems don't ignore it, so it is not set there.
 */
export function preventInputZoom() {
  const viewport = document.querySelector<HTMLMetaElement>("meta[name=viewport]");
  if (viewport && CSS.supports("-webkit-touch-callout", "none")) viewport.content += ", maximum-scale=1";
}

/** Turns off the text scaling of Android's web view, because the app scales its whole layout. */
export async function ignoreSystemTextSize(): Promise<void> {
  if (!isAndroid) return;
  const { TextZoom } = await import("@capacitor/text-zoom");
  await TextZoom.set({ value: 1 });
}
