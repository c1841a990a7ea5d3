import { isSandbox } from "./runtime";
import { PermissionDenied, steering } from "./steering";

export type Coordinates = { latitude: number; longitude: number };

/** Where the phone is now. Asks the user for permission when needed. */
export async function currentPosition(): Promise<Coordinates> {
  if (steering.permissions.location === "denied") throw new PermissionDenied("location");
  if (isSandbox) return { latitude: -6.1754, longitude: 106.8272 };
  const { Geolocation } = await import("@capacitor/geolocation");
  const position = Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 15_000 });
  const { coords } = await position.catch((error) => {
    throw refusals.includes(error.code) ? new PermissionDenied("location") : error;
  });
  return { latitude: coords.latitude, longitude: coords.longitude };
}

/** How browsers and the plugin say that the user refused. */
const refusals: unknown[] = [1, "OS-PLUG-GLOC-0003"];
