import { useId } from "react";
import { PicturedInput } from "./PicturedInput";
import { ToggleSwitch } from "./ToggleSwitch";

interface SwitchRowProps {
  title: string;
  subtitle: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

/** A setting that is on or off. */
export function SwitchRow({ title, subtitle, value, onChange }: SwitchRowProps) {
  const id = useId();
  return (
    <label htmlFor={id} className="flex min-h-40 items-center gap-16 text-12 leading-135">
      <span className="flex min-w-0 flex-1 flex-col gap-4">
        <span className="font-medium text-black">{title}</span>
        <span id={`${id}about`} className="text-grey">
          {subtitle}
        </span>
      </span>
      <PicturedInput
        id={id}
        type="checkbox"
        role="switch"
        aria-label={title}
        aria-describedby={`${id}about`}
        checked={value}
        onChange={() => onChange(!value)}
      >
        <ToggleSwitch on={value} />
      </PicturedInput>
    </label>
  );
}
