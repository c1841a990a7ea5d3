import OpenIcon from "icon:caret-down";
import type { ReactNode } from "react";
import { tapArea } from "./tapArea";

interface DropdownChipProps {
  label: string;
  leading?: ReactNode;
  /** Nothing is chosen yet: the label is a placeholder, drawn in grey. */
  isEmpty?: boolean;
  onPress: () => void;
}

/** Shows the current filter or order of a list, and opens the sheet to change it. */
export const DropdownChip = ({ label, leading, isEmpty = false, onPress }: DropdownChipProps) => (
  <button
    type="button"
    aria-haspopup="dialog"
    onClick={onPress}
    className={`flex h-28 min-w-0 items-center gap-6 rounded-4 border border-line px-10 font-medium text-10 ${isEmpty ? "text-ink-300" : ""} ${tapArea}`}
  >
    {leading}
    <span className="min-w-0 flex-1 truncate text-left">{label}</span>
    <OpenIcon className="size-12 shrink-0" />
  </button>
);
