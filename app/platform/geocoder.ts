import type { Coordinates } from "./location";
import { isNative } from "./runtime";
import { readFromSandbox } from "./sandboxServer";

/** What lies at a position, in the words of the phone's own maps. Parts that it doesn't know are empty. */
export type Placemark = {
  street: string;
  locality: string;
  country: string;
};

/** Nothing where the phone knows no address. Fails without a connection, and in browsers, which have no geocoder. */
export async function placemarkAt({ latitude, longitude }: Coordinates): Promise<Placemark | null> {
  const position = `latitude=${latitude}&longitude=${longitude}`;
  // written out, since only so does a lazily loaded file leave the sandbox out of other builds
  if (import.meta.env.MODE === "sandbox") return readFromSandbox(`placemark?${position}`);
  if (!isNative) throw new Error("No geocoder");
  const { NativeGeocoder } = await import("@capgo/nativegeocoder");
  const { addresses } = await NativeGeocoder.reverseGeocode({ latitude, longitude, defaultLocale: "id-ID" });
  const [place] = addresses;
  if (!place) return null;
  const street = [place.thoroughfare, place.subThoroughfare].filter(Boolean).join(" ");
  return { street, locality: place.locality, country: place.countryName };
}
