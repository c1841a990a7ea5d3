import { logError } from "@/core/log";
import { placemarkAt } from "@/platform/geocoder";

/** Returns the address at a position as a text for users. Empty if the phone can't look it up. */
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
