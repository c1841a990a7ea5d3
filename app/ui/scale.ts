/**
 * Design lengths as CSS lengths, for the places where a class won't do: `p-12` and its like already count in design
 * units that keep a thing's shape.
 */
export const scaleWidth = (units: number) => `calc(${units} * var(--w))`;
export const scaleHeight = (units: number) => `calc(${units} * var(--h))`;
export const scaleRadius = (units: number) => `calc(${units} * var(--u))`;
/** A text size set directly; the sizes of the theme are `text-8` to `text-24`. */
export const scaleFontSize = (units: number) => `calc(${units} * 0.85 * var(--w))`;

/** The theme's colours by name, for pieces that take one. */
export type Color =
  | "transparent"
  | "white"
  | "black"
  | "brand"
  | "brand-dark"
  | "ink"
  | "grey"
  | "grey-mid"
  | "grey-muted"
  | "disabled"
  | "line"
  | "surface"
  | "danger"
  | "price"
  | "alert"
  | "amber"
  | "star"
  | "success"
  | "success-dark"
  | "done";
export const colorOf = (color: Color) => (color === "transparent" ? color : `var(--color-${color})`);
