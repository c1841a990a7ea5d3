/*
 * Draws a labelled switch whose state belongs to the owner: a change passes the opposite of the
 * current value to onChange, and the row shows it once value comes back changed.
 */
import { useId } from "react";
import { InfoTip } from "./InfoTip";
import { PicturedInput } from "./PicturedInput";
import { ToggleSwitch } from "./ToggleSwitch";

interface SwitchRowProps {
  title: string;
  subtitle?: string;
  /** A longer explanation, behind a mark. */
  info?: string;
  value: boolean;
  /** Without it the switch only shows what can't be changed. */
  enabled?: boolean;
  onChange: (value: boolean) => void;
}

/** A setting that is on or off. */
export function SwitchRow({ title, subtitle, info, value, enabled = true, onChange }: SwitchRowProps) {
  // Ties the label and the subtitle to this row's own input, so several rows on one page don't
  // share ids.
  const id = useId();
  // The info tip stands beside the label, not inside it, so that a tap on the tip isn't a tap on
  // the label too.
  return (
    <div className="flex min-h-40 items-center gap-16 text-12 leading-135">
      <div className="flex min-w-0 flex-1 items-center">
        <label htmlFor={id} className={`flex flex-col gap-4 ${info ? "" : "flex-1"}`}>
          <span className="font-medium text-black">{title}</span>
          {subtitle && (
            <span id={`${id}about`} className="text-ink-300">
              {subtitle}
            </span>
          )}
        </label>
        {info && <InfoTip title={title} text={info} />}
      </div>
      <PicturedInput
        id={id}
        type="checkbox"
        role="switch"
        aria-label={title}
        aria-describedby={subtitle && `${id}about`}
        checked={value}
        disabled={!enabled}
        onChange={() => onChange(!value)}
      >
        <span className={enabled ? "" : "opacity-50"}>
          <ToggleSwitch on={value} />
        </span>
      </PicturedInput>
    </div>
  );
}
