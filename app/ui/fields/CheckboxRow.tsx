import { type ReactNode, useId } from "react";
import type { Color } from "../scale";
import { Checkbox } from "./Checkbox";
import { PicturedInput } from "./PicturedInput";

interface CheckboxRowProps {
  value: boolean;
  onChange: (value: boolean) => void;
  /** The label. A link or button inside it still receives its own taps. */
  children: ReactNode;
  /** Whether the box stands before or after the label. */
  side?: "start" | "end";
  enabled?: boolean;
  uncheckedColor?: Color;
}

/** A check box with its label; the whole row can be tapped. */
export function CheckboxRow({
  value,
  onChange,
  children,
  side = "start",
  enabled = true,
  uncheckedColor,
}: CheckboxRowProps) {
  const id = useId();
  return (
    <label
      htmlFor={id}
      className={`flex items-center gap-8 py-8 text-12 leading-135 has-disabled:text-grey ${side === "end" ? "flex-row-reverse" : ""}`}
    >
      <PicturedInput id={id} type="checkbox" checked={value} disabled={!enabled} onChange={() => onChange(!value)}>
        <Checkbox checked={value} enabled={enabled} uncheckedColor={uncheckedColor} />
      </PicturedInput>
      <span className="min-w-0 flex-1">{children}</span>
    </label>
  );
}
