import { PermissionDenied } from "./permissions";
import { isNative, isSandbox } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export interface Coordinates {
  latitude: number;
  longitude: number;
}

const plugin = () => import("@capacitor/geolocation");

/** Whether the app may read the phone's position. "off" means that the phone's location service is turned off. */
export async function checkLocationAccess(): Promise<"granted" | "denied" | "off"> {
  if (isSandbox) return simulatedDevice.position ? (simulatedDevice.permissions.location ?? "granted") : "off";
  try {
    const { location, coarseLocation } = await (await plugin()).Geolocation.checkPermissions();
    // since Android 12, users can allow the approximate position only
    return [location, coarseLocation].includes("granted") ? "granted" : "denied";
  } catch (error) {
    if (codeOf(error) === "OS-PLUG-GLOC-0007") return "off";
    throw error;
  }
}

/** Asks for permission, unless the user has denied it for good. Returns whether the app may read the position. */
export async function requestLocationAccess(): Promise<boolean> {
  if (!isSandbox) {
    const { Geolocation } = await plugin();
    // browsers ask only when a position is requested
    await (isNative ? Geolocation.requestPermissions() : Geolocation.getCurrentPosition()).catch(() => {});
  }
  return (await checkLocationAccess()) === "granted";
}

/** Returns the phone's position, which may be up to 5 minutes old. Asks the user for permission if necessary. */
export async function currentPosition(): Promise<Coordinates> {
  if (simulatedDevice.permissions.location === "denied") throw new PermissionDenied("location");
  if (isSandbox) {
    if (simulatedDevice.position) return simulatedDevice.position;
    throw new Error("The location service is off");
  }
  const { Geolocation } = await plugin();
  const position = Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 15_000, maximumAge: 300_000 });
  const { coords } = await position.catch((error) => {
    throw refusals.includes(codeOf(error)) ? new PermissionDenied("location") : error;
  });
  return { latitude: coords.latitude, longitude: coords.longitude };
}

/** The codes of browsers and of the plugin for a denied permission. */
const refusals: unknown[] = [1, "OS-PLUG-GLOC-0003"];

const codeOf = (error: unknown) => (typeof error === "object" && error && "code" in error ? error.code : undefined);
