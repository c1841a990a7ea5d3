import type { ReactNode } from "react";
import { tapArea } from "./tapArea";

interface SelectableChipProps {
  label: string;
  /** The label in full for those who don't see what stands around it: "Garansi ON". */
  fullLabel?: string;
  selected: boolean;
  /** Without it the chip takes no taps. */
  onPress?: () => void;
  leading?: ReactNode;
  /** How the chosen chip stands out: by a blue outline, or in black. */
  look?: keyof typeof looks;
}

export function SelectableChip({
  label,
  fullLabel,
  selected,
  onPress,
  leading,
  look = "outlined",
}: SelectableChipProps) {
  return (
    <button
      type="button"
      aria-label={fullLabel}
      aria-pressed={selected}
      disabled={!onPress}
      onClick={onPress}
      className={`flex h-28 shrink-0 items-center gap-8 whitespace-nowrap rounded-2 border px-10 font-medium text-10 ${
        selected ? looks[look] : "border-ink"
      } ${tapArea}`}
    >
      {leading}
      {label}
    </button>
  );
}
const looks = { outlined: "border-brand text-brand", filled: "border-black bg-black text-white" };
