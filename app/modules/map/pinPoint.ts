import { realText } from "@/core/record";
import type { Coordinates } from "@/platform/location";

/** A position on the earth. Longitudes go round it. */
export function pinPoint(latitude: number, longitude: number): Coordinates {
  const turned = (((longitude + 180) % 360) + 360) % 360;
  return {
    latitude: Math.min(Math.max(latitude, -90), 90),
    longitude: longitude >= -180 && longitude < 180 ? longitude : turned - 180,
  };
}

/** The server keeps pins as "-6.2,106.8". Nothing when there is none, or none that can be read. */
export function readPinPoint(text: string | null): Coordinates | null {
  const [latitude, longitude] = (text ?? "").split(",").map((part) => (part.trim() ? Number(part) : Number.NaN));
  if (!Number.isFinite(latitude) || !Number.isFinite(longitude)) return null;
  return pinPoint(Number(latitude), Number(longitude));
}

export function writePinPoint({ latitude, longitude }: Coordinates): string {
  return `${realText(latitude)},${realText(longitude)}`;
}

/** What becomes of a pin when another district is told: it lay in the last one, unless that was never told. */
export const pinAfterMove = (pin: Coordinates | null, last: number | undefined, next: number): Coordinates | null =>
  last === undefined || last === next ? pin : null;

/** What a map shows in its middle, and from how near. */
export interface MapSpot {
  readonly center: Coordinates;
  readonly zoom: number;
}
