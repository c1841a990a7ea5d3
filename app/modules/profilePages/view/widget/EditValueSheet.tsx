import { type ReactNode, useState } from "react";
import { tapArea } from "@/ui/buttons/tapArea";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

interface EditValueSheetProps<T> {
  title: string;
  initial: T;
  /** True for a value that can't be saved, such as an empty name. */
  isMissing?: (value: T) => boolean;
  /** Draws the field with the current value. */
  children: (value: T, change: (value: T) => void) => ReactNode;
}

/** Lets the user change a value in a bottom sheet. Returns the new value, or undefined if the user cancels. */
export const editValue = <T,>(sheet: EditValueSheetProps<T>): Promise<T | undefined> =>
  showBottomSheetView<T>((close) => <EditValueSheet {...sheet} onClose={close} />);

function EditValueSheet<T>({
  title,
  initial,
  isMissing = () => false,
  children,
  onClose,
}: EditValueSheetProps<T> & { onClose: (value?: T) => void }) {
  const [value, setValue] = useState(initial);
  return (
    <SheetFrame>
      <div className="flex items-center justify-between gap-12 pb-24 text-14 leading-135">
        <button type="button" onClick={() => onClose()} className={tapArea}>
          Cancel
        </button>
        <h2 className="min-w-0 truncate font-semibold">{title}</h2>
        <button
          type="button"
          disabled={isMissing(value)}
          onClick={() => onClose(value)}
          className={`font-semibold text-brand disabled:text-disabled ${tapArea}`}
        >
          Save
        </button>
      </div>
      <div className="pb-24">{children(value, setValue)}</div>
    </SheetFrame>
  );
}
