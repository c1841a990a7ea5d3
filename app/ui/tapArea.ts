/** Widens the tap area of a small control to a finger's size and leaves its looks alone. */
export const tapArea =
  "relative after:absolute after:top-1/2 after:left-1/2 after:size-full after:min-h-40 after:min-w-40 after:-translate-1/2";

/** For a line below a link: as high as a finger, but downwards, so that the link keeps its taps. */
export const tapAreaBelow = "relative after:absolute after:inset-x-0 after:top-0 after:h-40";

/** For icons side by side in a bar: higher, but no wider, so that none takes its neighbour's taps. */
export const barTapArea = "relative after:absolute after:-inset-x-1 after:-inset-y-6";
