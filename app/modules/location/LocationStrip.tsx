import { Strip } from "@/ui/Strip";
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

/** Stands in its place until the locations are there. */
export function WaitingLocations() {
  return (
    <Strip gap={8}>
      {Array.from({ length: 6 }, (_, key) => (
        <div key={key} className="h-178 w-140 rounded-8 bg-white shadow-soft" />
      ))}
    </Strip>
  );
}
