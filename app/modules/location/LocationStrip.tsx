import { Strip } from "@/ui/Strip";
import type { LocationCategoryModel } from "./location.model";
import { LocationTile } from "./view/widget/LocationTile";

/** Without a list the locations are on their way. */
export function LocationStrip({ locations }: { locations: readonly LocationCategoryModel[] | null | undefined }) {
  if (locations?.length === 0) return null;
  return (
    <Strip gap={8}>
      {locations
        ? locations.map((location, index) => <LocationTile key={index} location={location} />)
        : Array.from({ length: 6 }, (_, key) => (
            <div key={key} className="h-178 w-140 rounded-8 bg-white shadow-soft" />
          ))}
    </Strip>
  );
}
