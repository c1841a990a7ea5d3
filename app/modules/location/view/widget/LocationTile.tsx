/*
 * Draws a location as a narrow, fixed-width button with the picture above the name and the count,
 * and formats that count for `LocationCard` as well. A tap passes the whole location on to
 * `openLocationProducts`.
 */
import FeedsIcon from "icon:squares-four";
import { formatShortNumber } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { LocationCategoryModel } from "../../location.model";
import { openLocationProducts } from "../../openLocationProducts";

/** A part of the country in a horizontal strip, with the number of its products. */
export function LocationTile({ location }: { location: LocationCategoryModel }) {
  // `total` may be null: `postsOf` then leaves out the number and keeps the word "post". Zero is
  // not null, so it still goes through `formatShortNumber`.
  const { name, bannerImage, total } = location;
  return (
    <button
      type="button"
      onClick={() => openLocationProducts(location)}
      className="flex w-140 flex-col rounded-8 border-[0.5px] border-line bg-white text-left shadow-soft transition-opacity active:opacity-80"
    >
      <NetworkImageView url={bannerImage} className="h-130 w-full rounded-t-8" />
      <span className="flex w-full flex-col gap-4 p-8">
        <span className="truncate font-medium text-12 leading-135">{name}</span>
        <span className="flex items-center gap-4 text-10 text-grey-mid">
          <FeedsIcon className="size-12" />
          {postsOf(total)}
        </span>
      </span>
    </button>
  );
}

/** "2rb post" */
export const postsOf = (total: number | null) => `${total === null ? "" : formatShortNumber(total)} post`;
