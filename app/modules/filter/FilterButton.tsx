import FilterIcon from "icon:funnel";
import SortIcon from "icon:sort-ascending";
import { useEffect, useId } from "react";
import { read } from "@/core/blocs";
import { barTapArea } from "@/ui/buttons/tapArea";
import { NewsDot } from "@/ui/content/NewsDot";
import { FilterBloc } from "./filter.bloc";

interface FilterButtonProps {
  /** The bottom sheet that the button opens. */
  opens: "filter" | "sort";
  /** Shows a red dot, which means that the visible list is filtered or sorted. */
  marked: boolean;
  onPress: () => void;
  /** Shows the name of the sheet beside the icon. */
  labelled?: boolean;
  /** Draws a light grey square behind the icon, for use beside chips. */
  boxed?: boolean;
}

/** The button that opens a page's filter or sort sheet. */
export function FilterButton({ opens, marked, onPress, labelled = false, boxed = false }: FilterButtonProps) {
  const label = opens === "filter" ? "Filter" : "Sort";
  const ButtonIcon = opens === "filter" ? FilterIcon : SortIcon;
  const id = useId();
  // the first read creates the bloc, which then loads the cities and conditions for the sheet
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
