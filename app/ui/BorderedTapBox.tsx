import type { ReactNode } from "react";
import { type Color, colorOf } from "./scale";

interface BorderedTapBoxProps {
  /** Names the button for those who don't see its icon. */
  label: string;
  onPress: () => void;
  children: ReactNode;
  borderColor?: Color;
}

/** A square button around an icon, as high as the buttons beside it. */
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
