import { type Opened, pushSheet } from "@/core/navigator";
import type { Region } from "./region.model";
import { RegionPage } from "./view/RegionPage";

/** Leads the user from the province down to the village. Nothing when he leaves before. */
export function pickRegion(): Opened<Region> {
  return pushSheet("region", () => <RegionPage />, "Wilayah");
}
