import { type Color, colorOf } from "../scale";

interface DividerLineProps {
  /** The height in pixels: 1 for a thin line, more for a band between two sections. */
  thickness?: number;
  color?: Color;
  /** Space above and below. */
  verticalMargin?: number;
}

export function DividerLine({ thickness = 1, color = "line", verticalMargin = 0 }: DividerLineProps) {
  return (
    <hr
      className="w-full shrink-0 border-0"
      style={{ height: thickness, marginBlock: verticalMargin, background: colorOf(color) }}
    />
  );
}

/** The grey band between two sections of a page. */
export const SectionBand = () => <DividerLine thickness={8} color="surface" />;

/** A short vertical line between two parts of a row. */
export const UprightLine = () => <span className="h-12 w-px shrink-0 bg-line" />;
