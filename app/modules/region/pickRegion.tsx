import { type Opened, pushSheet } from "@/core/navigator";
import type { KnownRegion, Region } from "./region.model";
import { RegionPage } from "./view/RegionPage";

/**
 * Lets the user choose a region, from the province down to the village. Returns undefined if the user leaves before
 * choosing the village. The user starts below the levels that are already `known`.
 */
export function pickRegion(known?: KnownRegion): Opened<Region> {
  return pushSheet("region", () => <RegionPage known={known} />, "Wilayah");
}
