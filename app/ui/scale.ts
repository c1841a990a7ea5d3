/**
 * Turn design units into CSS lengths, for values that can't be set by a class. Classes such as `p-12` use the same unit
 * as `scaleRadius`.
 */
export const scaleWidth = (units: number) => `calc(${units} * var(--w))`;
export const scaleHeight = (units: number) => `calc(${units} * var(--h))`;
export const scaleRadius = (units: number) => `calc(${units} * var(--u))`;
/** For text sizes that the theme doesn't have. */
export const scaleFontSize = (units: number) => `calc(${units} * 0.85 * var(--w))`;

/** The colours of the theme that can be passed to a component by name. */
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
