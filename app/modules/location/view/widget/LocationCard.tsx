/*
 * Draws a location as a full-width button, with the banner filling it and the name and count laid
 * over its lower edge. The count's wording comes from `postsOf` in `LocationTile.tsx`, so the card
 * and the tile can't drift apart.
 */
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { LocationCategoryModel } from "../../location.model";
import { openLocationProducts } from "../../openLocationProducts";
import { postsOf } from "./LocationTile";

/** A part of the country in a vertical list, with the number of its products. */
export function LocationCard({ location }: { location: LocationCategoryModel }) {
  const { name, bannerImage, total } = location;
  // The picture is absolute and comes first, so the `relative` text layer paints over it. Its dark
  // gradient keeps the white text readable on a bright banner.
  return (
    <button
      type="button"
      onClick={() => openLocationProducts(location)}
      className="relative flex h-150 w-full flex-col justify-end overflow-hidden rounded-8 text-left text-white shadow-soft transition-opacity active:opacity-80"
    >
      <NetworkImageView url={bannerImage} className="absolute inset-0" />
      <span className="relative flex h-full flex-col justify-end gap-2 bg-linear-to-t from-black/70 via-black/20 to-transparent p-12">
        <span className="font-semibold text-14 leading-135">{name}</span>
        <span className="text-10">{postsOf(total)}</span>
      </span>
    </button>
  );
}
