import { SystemBars, SystemBarsStyle, SystemBarType } from "@capacitor/core";
import { isNative } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

/** Draws the phone's clock and battery in white or in black. Browsers don't let the page decide this. */
export async function setStatusBarTextWhite(isWhite: boolean): Promise<void> {
  simulatedDevice.isStatusBarTextWhite = isWhite;
  if (!isNative) return;
  const style = isWhite ? SystemBarsStyle.Dark : SystemBarsStyle.Light;
  await SystemBars.setStyle({ style, bar: SystemBarType.StatusBar });
}
