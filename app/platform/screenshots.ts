import { isNative } from "./runtime";

/**
 * Hides the app's contents in the list of recent apps. Android also blocks screenshots and recordings, which iOS and
 * browsers can't.
 */
export async function disableScreenshot(): Promise<void> {
  if (!isNative) return;
  const { PrivacyScreen } = await import("@capacitor/privacy-screen");
  await PrivacyScreen.enable();
}

export async function enableScreenshot(): Promise<void> {
  if (!isNative) return;
  const { PrivacyScreen } = await import("@capacitor/privacy-screen");
  await PrivacyScreen.disable();
}
