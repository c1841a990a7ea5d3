import type { Icon } from "../icon";

interface CountTileProps {
  icon: Icon;
  label: string;
  /** Missing while the count is unknown. */
  count?: number;
  /** "stacked" shows the count above the label. */
  layout?: "row" | "stacked";
  onPress: () => void;
}

/** A grey button with an icon, a label and a count, for example of unpaid orders. */
export function CountTile({ icon: TileIcon, label, count, layout = "row", onPress }: CountTileProps) {
  return (
    <button
      type="button"
      onClick={onPress}
      className="flex min-h-40 min-w-0 flex-1 items-center gap-8 rounded-8 bg-surface px-10 py-8 text-left font-medium text-10 leading-12 transition-opacity active:opacity-60"
    >
      <TileIcon className="size-18" />
      <span
        className={`flex min-w-0 flex-1 ${layout === "row" ? "items-center justify-between gap-8" : "flex-col-reverse items-start gap-4"}`}
      >
        <span className="min-w-0 break-words">{label}</span>
        <span
          className={`flex h-18 min-w-22 shrink-0 items-center justify-center rounded-4 px-4 font-medium text-10 text-white ${count ? "bg-alert" : "bg-grey"}`}
        >
          {count ?? "-"}
        </span>
      </span>
    </button>
  );
}
