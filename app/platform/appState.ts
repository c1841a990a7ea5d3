import { App } from "@capacitor/app";
import { isAndroid, isNative, unsubscribe } from "./runtime";

/** Android's "back", by key or by swipe. With a listener the system leaves the rest to the app. */
export function onBack(listener: () => void): () => void {
  return unsubscribe(App.addListener("backButton", listener));
}

/** The user leaves the app or comes back to it. */
export function onActiveChange(listener: (isActive: boolean) => void): () => void {
  return unsubscribe(App.addListener("appStateChange", ({ isActive }) => listener(isActive)));
}

/** The system's picture stays until the app has something to show. */
export async function hideLaunchScreen(): Promise<void> {
  if (!isNative) return;
  const { SplashScreen } = await import("@capacitor/splash-screen");
  await SplashScreen.hide();
}

/** Two fingers may enlarge the page, but a tap into a field never does. Only Apple's phones do that, and hear of a limit. */
export function neverEnlargeForFields() {
  const viewport = document.querySelector<HTMLMetaElement>("meta[name=viewport]");
  if (viewport && CSS.supports("-webkit-touch-callout", "none")) viewport.content += ", maximum-scale=1";
}

/** Android's web view enlarges texts with the system's setting, but the app's layout is scaled as a whole. */
export async function ignoreSystemTextSize(): Promise<void> {
  if (!isAndroid) return;
  const { TextZoom } = await import("@capacitor/text-zoom");
  await TextZoom.set({ value: 1 });
}
