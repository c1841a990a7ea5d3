/** Whoever has asked the system for less motion sees things in their places at once. */
export const isMotionUnwanted = () => matchMedia("(prefers-reduced-motion: reduce)").matches;
