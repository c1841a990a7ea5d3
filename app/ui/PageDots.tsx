/*
 * Draws a row of dots with the current one filled, read out as a single image.
 */
import { type ProgressColor, progressFills } from "./progressFills";

/** Dots under a carousel. */
export function PageDots({
  count,
  current,
  color = "black",
}: {
  count: number;
  /**
   * Counts from zero: 0 with a count of 3 reads "1 dari 3".
   */
  current: number;
  color?: ProgressColor;
}) {
  if (!count) return null;
  const { on, off } = progressFills[color];
  return (
    <div role="img" aria-label={`${current + 1} dari ${count}`} className="flex justify-center gap-4">
      {Array.from({ length: count }, (_, index) => (
        <span key={index} className={`size-6 rounded-full transition-colors ${index === current ? on : off}`} />
      ))}
    </div>
  );
}
