import CheckedIcon from "icon:check-square-fill";
import UncheckedIcon from "icon:square";
import type { CSSProperties } from "react";
import { type Color, colorOf, scaleRadius } from "../scale";

interface CheckboxProps {
  checked: boolean;
  size?: number;
  uncheckedColor?: Color;
  enabled?: boolean;
}

/** Only the picture of a check box. To let the user tick something, use `CheckboxRow`. */
export function Checkbox({ checked, size = 24, uncheckedColor = "ink", enabled = true }: CheckboxProps) {
  const Picture = checked ? CheckedIcon : UncheckedIcon;
  const color = checked ? "brand" : uncheckedColor;
  return (
    // the icon has an eighth of empty space on each side, which would push the box out of line
    <span
      className="-mx-[calc(var(--box)/8)]"
      style={{ "--box": scaleRadius(size), color: colorOf(enabled ? color : "grey") } as CSSProperties}
    >
      <Picture className="size-(--box)" />
    </span>
  );
}
