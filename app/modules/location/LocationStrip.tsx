/*
 * Lays locations out as a strip of tiles and provides a matching placeholder. Both use a gap of 8,
 * which should stay equal so that the tiles don't shift when loading ends.
 */
import { Strip } from "@/ui/content/Strip";
import { WaitingStrip } from "@/ui/loading/WaitingStrip";
import type { LocationCategoryModel } from "./location.model";
import { LocationTile } from "./view/widget/LocationTile";

export function LocationStrip({ locations }: { locations: readonly LocationCategoryModel[] }) {
  return (
    <Strip gap={8}>
      {locations.map((location, index) => (
        <LocationTile key={index} location={location} />
      ))}
    </Strip>
  );
}

/** The skeleton of a `LocationStrip`. */
export const WaitingLocations = () => <WaitingStrip gap={8} box="h-178 w-140 rounded-8" />;
