import { type Opened, pushSheet } from "@/core/navigator";
import type { Coordinates } from "@/platform/location";
import { MapPinScreen } from "./view/MapPinScreen";

/** Lets the user point at a place on the map. Nothing when he leaves. */
export function choosePin(initial: Coordinates | null): Opened<Coordinates> {
  return pushSheet("map-pin", () => <MapPinScreen initial={initial} />, "Pin Alamat");
}
