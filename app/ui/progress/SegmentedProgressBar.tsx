import { scaleRadius } from "../scale";
import { type ProgressColor, progressFills } from "./progressFills";

interface SegmentedProgressBarProps {
  count: number;
  /** The index of the current segment. */
  current: number;
  color?: ProgressColor;
  /** Fills the current segment within `durationMs`. Moving on to the next page is up to the parent. */
  animateCurrent?: boolean;
  durationMs?: number;
  segmentWidth?: number;
  /** The segments share the full width. More than seven segments always do. */
  expand?: boolean;
  /** Also fills the segments before the current segment. */
  cumulative?: boolean;
}

/** A row of short bars, for example one for each page. */
export function SegmentedProgressBar({
  count,
  current,
  color = "black",
  animateCurrent = false,
  durationMs = 4000,
  segmentWidth = 34,
  expand = false,
  cumulative = false,
}: SegmentedProgressBarProps) {
  const { on, off } = progressFills[color];
  const isShared = expand || count > 7;
  const isLit = (index: number) => (cumulative ? index <= current : index === current);
  return (
    <div role="img" aria-label={`${current + 1} dari ${count}`} className="flex justify-center gap-4">
      {Array.from({ length: count }, (_, index) => (
        <span
          key={index}
          className={`h-4 overflow-hidden rounded-2 ${isShared ? "flex-1" : ""} ${off}`}
          style={isShared ? undefined : { width: scaleRadius(segmentWidth) }}
        >
          {isLit(index) && <Fill className={on} milliseconds={animateCurrent && index === current ? durationMs : 0} />}
        </span>
      ))}
    </div>
  );
}

function Fill({ className, milliseconds }: { className: string; milliseconds: number }) {
  const timed = "origin-left transition-transform ease-linear starting:scale-x-0";
  return (
    <span
      className={`block h-full stands-out ${className} ${milliseconds ? timed : ""}`}
      style={{ transitionDuration: milliseconds ? `${milliseconds}ms` : undefined }}
    />
  );
}
