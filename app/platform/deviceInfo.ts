import { isAndroid } from "./runtime";

export type AndroidDevice = { manufacturer: string; model: string; board: string; isPhysicalDevice: boolean };

/** Nothing on other systems. */
export async function readAndroidDevice(): Promise<AndroidDevice | null> {
  if (!isAndroid) return null;
  const { Device } = await import("@capacitor/device");
  const { manufacturer, model, isVirtual } = await Device.getInfo();
  // No plugin tells the board. "unknown" is Android's own word for a board without a name.
  return { manufacturer, model, board: "unknown", isPhysicalDevice: !isVirtual };
}
