import { type Opened, pushSheet } from "@/core/navigator";
import type { Coordinates } from "@/platform/location";
import { MapPinScreen } from "./view/MapPinScreen";

/** Lets the user choose a position on the map. Returns undefined if the user leaves without a choice. */
export function choosePin(initial: Coordinates | null): Opened<Coordinates> {
  return pushSheet("map-pin", () => <MapPinScreen initial={initial} />, "Pin Alamat");
}
