/** Returns whether the user has asked for less motion in the system settings. */
export const isMotionUnwanted = () => matchMedia("(prefers-reduced-motion: reduce)").matches;
