import FilterIcon from "icon:funnel";
import SortIcon from "icon:sort-ascending";
import { useBloc } from "@/core/useBloc";
import { barTapArea } from "@/ui/tapArea";
import { FilterBloc } from "./filter.bloc";

interface FilterButtonProps {
  /** Which sheet it opens. */
  opens: "filter" | "sort";
  onPress: () => void;
  /** Shows its name beside the icon. */
  labelled?: boolean;
}

/** A header's way to the filter or sort sheet. A red dot tells that something has been chosen there. */
export function FilterButton({ opens, onPress, labelled = false }: FilterButtonProps) {
  const [{ isFiltered, isSorted }] = useBloc(FilterBloc);
  const isFilter = opens === "filter";
  const label = isFilter ? "Filter" : "Sort";
  const ButtonIcon = isFilter ? FilterIcon : SortIcon;
  return (
    <button
      type="button"
      aria-label={label}
      onClick={onPress}
      className={`flex shrink-0 items-center justify-center ${barTapArea} ${labelled ? "h-30 gap-8 rounded-8 border border-line px-12 font-semibold text-12" : "size-28"}`}
    >
      <ButtonIcon className="size-20" />
      {labelled && label}
      {(isFilter ? isFiltered : isSorted) && <span className="absolute top-0 right-0 size-8 rounded-full bg-danger" />}
    </button>
  );
}
