import { logError } from "@/core/log";
import { placemarkAt } from "@/platform/geocoder";

/** The address at a position, to be read by people. Empty when the phone can't look it up. */
export async function getAddressFromLatLng(latitude: number, longitude: number): Promise<string> {
  try {
    const place = await placemarkAt({ latitude, longitude });
    if (!place) return "No address found";
    return [place.street, place.locality, place.country].filter(Boolean).join(", ");
  } catch (error) {
    logError("getAddressFromLatLng", error);
    return "";
  }
}
