import { realText } from "@/core/record";
import type { Coordinates } from "@/platform/location";

/** Returns a valid position. Longitudes beyond 180° continue at -180°. */
export function pinPoint(latitude: number, longitude: number): Coordinates {
  const turned = (((longitude + 180) % 360) + 360) % 360;
  return {
    latitude: Math.min(Math.max(latitude, -90), 90),
    longitude: longitude >= -180 && longitude < 180 ? longitude : turned - 180,
  };
}

/** Reads a pin in the server's format: "-6.2,106.8". Returns null if there is none, or if it can't be read. */
export function readPinPoint(text: string | null): Coordinates | null {
  const [latitude, longitude] = (text ?? "").split(",").map((part) => (part.trim() ? Number(part) : Number.NaN));
  if (!Number.isFinite(latitude) || !Number.isFinite(longitude)) return null;
  return pinPoint(Number(latitude), Number(longitude));
}

export function writePinPoint({ latitude, longitude }: Coordinates): string {
  return `${realText(latitude)},${realText(longitude)}`;
}

/**
 * Returns the pin after the member has chosen a district. The pin is deleted if it belongs to another district. It
 * stays if no district was chosen before.
 */
export const pinAfterMove = (pin: Coordinates | null, last: number | undefined, next: number): Coordinates | null =>
  last === undefined || last === next ? pin : null;

/** The position in the middle of a map, and its zoom level. */
export interface MapSpot {
  readonly center: Coordinates;
  readonly zoom: number;
}
