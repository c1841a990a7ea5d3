import StarIcon from "icon:star";
import FullStarIcon from "icon:star-fill";
import type { CSSProperties } from "react";
import { scaleRadius } from "../scale";

interface StarRatingProps {
  value: number;
  /** Without this callback, the stars only show a rating. */
  onChange?: (value: number) => void;
  size?: number;
  /** Space between two stars. */
  gap?: number;
}

/** Shows a rating of up to five stars, or lets the user choose it. */
export function StarRating({ value, onChange, size = 12, gap = 0 }: StarRatingProps) {
  const lengths = { "--star": scaleRadius(size), "--half-gap": scaleRadius(gap / 2) } as CSSProperties;
  const stars = [1, 2, 3, 4, 5].map((star) => ({ star, Picture: star <= value ? FullStarIcon : StarIcon }));
  if (!onChange) {
    return (
      <span role="img" aria-label={`${value} dari 5 bintang`} className="flex text-star" style={lengths}>
        {stars.map(({ star, Picture }) => (
          <Picture key={star} className="mx-(--half-gap) size-(--star)" />
        ))}
      </span>
    );
  }
  return (
    <span className="flex text-star" style={lengths}>
      {stars.map(({ star, Picture }) => (
        <button
          key={star}
          type="button"
          aria-label={`${star} bintang`}
          aria-pressed={star === value}
          onClick={() => onChange(star)}
          className="px-(--half-gap) py-4"
        >
          <Picture className="size-(--star)" />
        </button>
      ))}
    </span>
  );
}
