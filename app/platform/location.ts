import { isNative, isSandbox } from "./runtime";
import { PermissionDenied, steering } from "./steering";

export type Coordinates = { latitude: number; longitude: number };

const plugin = () => import("@capacitor/geolocation");

/** Whether the app may know where the phone is. "off": the phone tells nobody. */
export async function checkLocationAccess(): Promise<"granted" | "denied" | "off"> {
  if (isSandbox) return steering.position ? (steering.permissions.location ?? "granted") : "off";
  try {
    const { location, coarseLocation } = await (await plugin()).Geolocation.checkPermissions();
    // since Android 12 a user may tell only roughly where he is
    return [location, coarseLocation].includes("granted") ? "granted" : "denied";
  } catch (error) {
    if (codeOf(error) === "OS-PLUG-GLOC-0007") return "off";
    throw error;
  }
}

/** Lets the system ask the user, who may have refused for good. Answers whether he agrees. */
export async function requestLocationAccess(): Promise<boolean> {
  if (!isSandbox) {
    const { Geolocation } = await plugin();
    // browsers ask only when a position is wanted
    await (isNative ? Geolocation.requestPermissions() : Geolocation.getCurrentPosition()).catch(() => {});
  }
  return (await checkLocationAccess()) === "granted";
}

/** Where the phone is, or was a few minutes ago. Asks the user for permission when needed. */
export async function currentPosition(): Promise<Coordinates> {
  if (steering.permissions.location === "denied") throw new PermissionDenied("location");
  if (isSandbox) {
    if (steering.position) return steering.position;
    throw new Error("The location service is off");
  }
  const { Geolocation } = await plugin();
  const position = Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 15_000, maximumAge: 300_000 });
  const { coords } = await position.catch((error) => {
    throw refusals.includes(codeOf(error)) ? new PermissionDenied("location") : error;
  });
  return { latitude: coords.latitude, longitude: coords.longitude };
}

/** How browsers and the plugin say that the user refused. */
const refusals: unknown[] = [1, "OS-PLUG-GLOC-0003"];

const codeOf = (error: unknown) => (typeof error === "object" && error && "code" in error ? error.code : undefined);
