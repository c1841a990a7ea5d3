import { SystemBars, SystemBarsStyle, SystemBarType } from "@capacitor/core";
import { isNative } from "./runtime";
import { steering } from "./steering";

/** Draws the phone's clock and battery in white or in black. Browsers don't let the page decide this. */
export async function setClockLight(isLight: boolean): Promise<void> {
  steering.isClockLight = isLight;
  if (!isNative) return;
  const style = isLight ? SystemBarsStyle.Dark : SystemBarsStyle.Light;
  await SystemBars.setStyle({ style, bar: SystemBarType.StatusBar });
}
