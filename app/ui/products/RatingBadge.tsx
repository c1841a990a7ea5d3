import StarIcon from "icon:star-fill";
import { numberToText } from "../format/numbers";

/** Shows a rating beside a star, for example "4.5/5", or "-" if there are no ratings yet. */
export function RatingBadge({ rating, onDark = false }: { rating: number | null | undefined; onDark?: boolean }) {
  return (
    <span
      className={`inline-flex w-fit items-center gap-2 rounded-2 px-4 py-2 text-10 ${onDark ? "bg-white/15 text-white" : "bg-[#f0f0f0] text-ink"}`}
    >
      <StarIcon className="size-12 text-star" label="Rating" />
      {rating ? `${numberToText(Math.round(rating * 100) / 100)}/5` : "-"}
    </span>
  );
}
