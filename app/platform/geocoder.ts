import type { Coordinates } from "./location";
import { isNative, isSandbox } from "./runtime";
import { readFromSandbox } from "./sandboxServer";

/** What lies at a position, in the words of the phone's own maps. Parts that it doesn't know are empty. */
export type Placemark = {
  street: string;
  locality: string;
  country: string;
};

/** Nothing where the phone knows no address; browsers know none at all. */
export async function placemarkAt({ latitude, longitude }: Coordinates): Promise<Placemark | null> {
  if (isSandbox) return readFromSandbox(`placemark?latitude=${latitude}&longitude=${longitude}`);
  if (!isNative) return null;
  const { NativeGeocoder } = await import("@capgo/nativegeocoder");
  const { addresses } = await NativeGeocoder.reverseGeocode({ latitude, longitude, defaultLocale: "id-ID" });
  const [place] = addresses;
  return (
    (place && {
      street: [place.thoroughfare, place.subThoroughfare].filter(Boolean).join(" "),
      locality: place.locality,
      country: place.countryName,
    }) ??
    null
  );
}
