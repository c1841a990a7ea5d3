import type { Coordinates } from "./location";
import { isNative } from "./runtime";
import { readFromSandbox } from "./sandboxServer";

/** An address as the phone's own maps name it. Unknown parts are empty. */
interface Placemark {
  street: string;
  locality: string;
  country: string;
}

/**
 * Returns null, or throws, if no address is found. Always throws in browsers, which have no geocoder, except in the
 * sandbox.
 */
export async function placemarkAt({ latitude, longitude }: Coordinates): Promise<Placemark | null> {
  const position = `latitude=${latitude}&longitude=${longitude}`;
  // in a lazily loaded file, only this full expression keeps the sandbox out of other builds; `isSandbox` does not
  if (import.meta.env.MODE === "sandbox") return readFromSandbox(`placemark?${position}`);
  if (!isNative) throw new Error("No geocoder");
  const { NativeGeocoder } = await import("@capgo/nativegeocoder");
  const { addresses } = await NativeGeocoder.reverseGeocode({ latitude, longitude, defaultLocale: "id-ID" });
  const [place] = addresses;
  if (!place) return null;
  const street = [place.thoroughfare, place.subThoroughfare].filter(Boolean).join(" ");
  return { street, locality: place.locality, country: place.countryName };
}
