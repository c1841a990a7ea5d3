import { type Opened, pushSheet } from "@/core/navigator";
import type { KnownRegion, Region } from "./region.model";
import { RegionPage } from "./view/RegionPage";

/**
 * Leads the user from the province down to the village. Nothing when he leaves before. With levels that are known
 * already, he begins below them.
 */
export function pickRegion(known?: KnownRegion): Opened<Region> {
  return pushSheet("region", () => <RegionPage known={known} />, "Wilayah");
}
