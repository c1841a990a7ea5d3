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
  /** The chosen chip is blue in a form, and black where it narrows a list. */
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
