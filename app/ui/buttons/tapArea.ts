/** Enlarges the tap area of a small control to the size of a finger, without changing its look. */
export const tapArea =
  "relative after:absolute after:top-1/2 after:left-1/2 after:size-full after:min-h-40 after:min-w-40 after:-translate-1/2";

/** For a control below a link: enlarges the tap area only downwards, so that it doesn't cover the link. */
export const tapAreaBelow = "relative after:absolute after:inset-x-0 after:top-0 after:h-40";

/** For icons side by side in a bar: enlarges the tap area mostly up and down, so as not to cover the next icon. */
export const barTapArea = "relative after:absolute after:-inset-x-1 after:-inset-y-6";
