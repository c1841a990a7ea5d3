import { App } from "@capacitor/app";
import { version } from "../../package.json";
import { isNative } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

/** Returns the app's version, which users see, and its build number, by which the stores order releases. */
export async function readPackageInfo(): Promise<{ version: string; buildNumber: string }> {
  if (!isNative)
    return { version, buildNumber: String(simulatedDevice.buildNumber ?? import.meta.env.VITE_BUILD_NUMBER) };
  const { version: installed, build } = await App.getInfo();
  return { version: installed, buildNumber: build };
}
