import { isNative } from "./runtime";

/** Blocks screenshots and recordings of the app. Browsers can't block them. */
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
