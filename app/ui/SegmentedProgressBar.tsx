import { type ProgressColor, progressFills } from "./progressFills";
import { scaleRadius } from "./scale";

interface SegmentedProgressBarProps {
  count: number;
  /** Counts from 0. */
  current: number;
  color?: ProgressColor;
  /** The current segment fills with time; turning the page is the owner's part. */
  animateCurrent?: boolean;
  durationMs?: number;
  segmentWidth?: number;
  /** Segments share the full width, as more than seven always do. */
  expand?: boolean;
  /** Segments before the current one are lit too. */
  cumulative?: boolean;
}

/** Short bars, one for each page. */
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
