import type { ReactNode } from "react";
import { tapArea } from "./tapArea";

interface SelectableChipProps {
  label: string;
  /** The label for screen readers, if the visible label can't be understood alone: "Garansi ON" for "ON". */
  fullLabel?: string;
  selected: boolean;
  /** Without this callback, the chip is disabled. */
  onPress?: () => void;
  leading?: ReactNode;
  /** "brand" draws the selected chip in blue, for forms and sheets; "filled" in black, for filters above a list. */
  look?: keyof typeof looks;
}

export function SelectableChip({ label, fullLabel, selected, onPress, leading, look = "brand" }: SelectableChipProps) {
  return (
    <button
      type="button"
      aria-label={fullLabel}
      aria-pressed={selected}
      disabled={!onPress}
      onClick={onPress}
      className={`flex h-28 max-w-full shrink-0 items-center gap-8 whitespace-nowrap rounded-2 border px-10 font-medium text-10 ${
        selected ? looks[look] : "border-ink"
      } ${tapArea}`}
    >
      {leading}
      <span className="truncate">{label}</span>
    </button>
  );
}
const looks = { brand: "border-brand bg-brand text-white", filled: "border-black bg-black text-white" };
