/** Widens the tap area of a small control to a finger's size and leaves its looks alone. */
export const tapArea =
  "relative after:absolute after:top-1/2 after:left-1/2 after:size-full after:min-h-40 after:min-w-40 after:-translate-1/2";
