import { isAndroid } from "./runtime";

interface AndroidDevice {
  manufacturer: string;
  model: string;
  board: string;
  isPhysicalDevice: boolean;
}

/** Returns null on other systems than Android. */
export async function readAndroidDevice(): Promise<AndroidDevice | null> {
  if (!isAndroid) return null;
  const { Device } = await import("@capacitor/device");
  const { manufacturer, model, isVirtual } = await Device.getInfo();
  // No plugin reads the board's name. "unknown" is what Android itself reports for a board without a name.
  return { manufacturer, model, board: "unknown", isPhysicalDevice: !isVirtual };
}
