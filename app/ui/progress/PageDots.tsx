import { type ProgressColor, progressFills } from "./progressFills";

/** The dots of a carousel. White dots are drawn over the pictures, and have a dark background. */
export function PageDots({
  count,
  current,
  color = "black",
}: {
  count: number;
  current: number;
  color?: ProgressColor;
}) {
  if (!count) return null;
  const { on, off } = progressFills[color];
  return (
    <div
      role="img"
      aria-label={`${current + 1} dari ${count}`}
      className={`mx-auto flex w-fit gap-4 ${color === "white" ? "rounded-full bg-black/40 p-4" : ""}`}
    >
      {Array.from({ length: count }, (_, index) => (
        <span
          key={index}
          className={`size-6 rounded-full transition-colors ${index === current ? `stands-out ${on}` : `forced-colors:border ${off}`}`}
        />
      ))}
    </div>
  );
}
