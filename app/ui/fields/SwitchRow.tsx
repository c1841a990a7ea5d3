/*
 * Shows a setting whose state belongs to the caller: a tap reports the opposite of `value`, and
 * the switch moves only when the new `value` comes back. The real check box inside `PicturedInput`
 * takes taps and focus, while `ToggleSwitch` only draws the state.
 */
import { useId } from "react";
import { Spinner } from "../buttons/Button";
import { InfoTip } from "../buttons/InfoTip";
import { PicturedInput } from "./PicturedInput";
import { ToggleSwitch } from "./ToggleSwitch";

interface SwitchRowProps {
  /**
   * Also the check box's `aria-label`, which keeps the subtitle out of its name although the
   * `<label>` contains both.
   */
  title: string;
  subtitle?: string;
  /** A longer explanation, which opens from an info icon. */
  info?: string;
  value: boolean;
  /**
   * False disables the check box itself; `loading` leaves it focusable and only drops the change.
   */
  enabled?: boolean;
  /** The change is being saved: the switch shows a spinner and ignores taps. */
  loading?: boolean;
  onChange: (value: boolean) => void;
}

/** A setting with a switch to turn it on or off. */
export function SwitchRow({ title, subtitle, info, value, enabled = true, loading = false, onChange }: SwitchRowProps) {
  // Links the title to the check box, so that a tap on the title switches too, and with "about"
  // added, links the subtitle as its description.
  const id = useId();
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
        aria-busy={loading || undefined}
        onChange={() => loading || onChange(!value)}
      >
        <span className={`relative flex items-center justify-center ${enabled ? "" : "opacity-50"}`}>
          <span className={loading ? "opacity-25" : ""}>
            <ToggleSwitch on={value} />
          </span>
          {loading && (
            <span className="absolute text-brand">
              <Spinner />
            </span>
          )}
        </span>
      </PicturedInput>
    </div>
  );
}
