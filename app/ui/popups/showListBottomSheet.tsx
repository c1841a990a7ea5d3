import CloseIcon from "icon:x";
import type { Opened } from "@/core/navigator";
import { DividerLine } from "../content/DividerLine";
import { type Color, colorOf } from "../scale";
import { SheetFrame, showBottomSheetView } from "./sheet";

interface ListSheetEntry {
  label: string;
  /** Called when the entry is tapped. The tap closes the sheet only if this function calls `close`. */
  onPress: (close: () => void) => void;
  color?: Color;
}

/** Returns an `onPress` that closes the sheet before it runs the action. */
export const closingFirst = (action: () => void) => (close: () => void) => {
  close();
  action();
};

/** Opens a bottom sheet with a list of actions. */
export function showListBottomSheet({
  title,
  entries,
}: {
  title: string;
  entries: readonly ListSheetEntry[];
}): Opened<unknown> {
  return showBottomSheetView((close) => (
    <SheetFrame sidePadding={false}>
      <div className="relative flex items-center gap-8 px-16 pb-12">
        <CloseIcon className="size-20" />
        <h2 className="font-bold text-14 leading-135">{title}</h2>
        <button type="button" aria-label="Tutup" onClick={() => close()} className="absolute inset-0" />
      </div>
      <ul className="pb-6">
        {entries.map(({ label, onPress, color = "ink" }, index) => (
          <li key={label}>
            {index > 0 && <DividerLine verticalMargin={4} />}
            <button
              type="button"
              onClick={() => onPress(close)}
              className="flex h-40 w-full ring-inside items-center px-16 text-left font-semibold text-12 active:bg-surface"
              style={{ color: colorOf(color) }}
            >
              {label}
            </button>
          </li>
        ))}
      </ul>
    </SheetFrame>
  ));
}
