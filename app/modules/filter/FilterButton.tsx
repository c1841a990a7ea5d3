import FilterIcon from "icon:funnel";
import SortIcon from "icon:sort-ascending";
import { useEffect, useId } from "react";
import { read } from "@/core/blocs";
import { NewsDot } from "@/ui/NewsDot";
import { barTapArea } from "@/ui/tapArea";
import { FilterBloc } from "./filter.bloc";

interface FilterButtonProps {
  /** Which sheet it opens. */
  opens: "filter" | "sort";
  /** A red dot tells that something chosen there is in force for the list on show. */
  marked: boolean;
  onPress: () => void;
  /** Shows its name beside the icon. */
  labelled?: boolean;
  /** Stands in a light grey square, beside chips. */
  boxed?: boolean;
}

/** A header's way to the filter or sort sheet. */
export function FilterButton({ opens, marked, onPress, labelled = false, boxed = false }: FilterButtonProps) {
  const label = opens === "filter" ? "Filter" : "Sort";
  const ButtonIcon = opens === "filter" ? FilterIcon : SortIcon;
  const id = useId();
  // the sheet finds its lists there
  useEffect(() => void read(FilterBloc), []);
  return (
    <button
      type="button"
      aria-label={label}
      aria-describedby={id}
      onClick={onPress}
      className={`flex shrink-0 items-center justify-center ${barTapArea} ${labelled ? "h-30 gap-8 rounded-8 border border-line px-12 font-semibold text-12" : "size-28"} ${boxed ? "rounded-4 bg-surface" : ""}`}
    >
      <ButtonIcon className="size-20" />
      {labelled && label}
      <span id={id}>{marked && <NewsDot label="Dipakai" onCorner />}</span>
    </button>
  );
}
