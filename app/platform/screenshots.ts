import { isNative } from "./runtime";

/** From now on nobody can capture the app's window. A browser can't forbid it. */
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
