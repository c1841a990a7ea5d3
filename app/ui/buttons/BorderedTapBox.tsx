import type { ReactNode } from "react";
import { type Color, colorOf } from "../scale";

interface BorderedTapBoxProps {
  /** The button's name for screen readers. */
  label: string;
  onPress: () => void;
  children: ReactNode;
  borderColor?: Color;
}

/** A square button with an icon, as high as the text buttons beside it. */
export function BorderedTapBox({ label, onPress, children, borderColor = "brand" }: BorderedTapBoxProps) {
  return (
    <button
      type="button"
      aria-label={label}
      onClick={onPress}
      className="relative flex h-40 min-w-40 shrink-0 items-center justify-center rounded-4 border px-8"
      style={{ borderColor: colorOf(borderColor) }}
    >
      {children}
    </button>
  );
}
