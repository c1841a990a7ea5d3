import UnselectedIcon from "icon:circle";
import SelectedIcon from "icon:radio-button-fill";
import { type ReactNode, useId } from "react";
import { usePage } from "@/core/page";
import { PicturedInput } from "./PicturedInput";

interface RadioRowProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  image?: ReactNode;
  /** Why this choice is not available. Shown instead of the radio button. Even an empty text disables the row. */
  note?: string;
  /** Where the radio button is. With "none", only the label shows whether the choice is selected. */
  mark?: "start" | "end" | "none";
  /** A name for the group of choices. Needed if a page asks several questions. */
  question?: string;
  /** Content below the label, for example a text field if the choice is "another reason". */
  children?: ReactNode;
}

/**
 * One of several choices. The choices of a page with the same `question` are one group, so that screen readers can say
 * "2 of 5".
 */
export function RadioRow({
  label,
  selected,
  onPress,
  image,
  note,
  mark = "start",
  question = "",
  children,
}: RadioRowProps) {
  const id = useId();
  const { id: pageId } = usePage();
  const isAvailable = note === undefined;
  const Mark = selected ? SelectedIcon : UnselectedIcon;
  const radio = (
    <PicturedInput
      id={id}
      type="radio"
      name={`${pageId} ${question}`}
      checked={selected}
      readOnly
      disabled={!isAvailable}
      onClick={onPress}
    >
      {note && <span className="max-w-160 text-right">{note}</span>}
      {isAvailable && mark !== "none" && <Mark className={`size-20 ${selected ? "text-brand" : ""}`} />}
    </PicturedInput>
  );
  return (
    <div className="text-12 leading-135">
      <label htmlFor={id} className={`flex min-h-40 items-center gap-12 py-8 ${isAvailable ? "" : "text-ink-300"}`}>
        {mark === "start" && radio}
        {image && <span className={isAvailable ? "" : "opacity-50 grayscale"}>{image}</span>}
        <span className={`min-w-0 flex-1 ${mark === "none" && selected ? "font-semibold text-brand" : ""}`}>
          {label}
        </span>
        {mark !== "start" && radio}
      </label>
      {children}
    </div>
  );
}
