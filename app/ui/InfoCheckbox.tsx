import { CheckboxRow } from "./CheckboxRow";
import { InfoTip } from "./InfoTip";

interface InfoCheckboxProps {
  label: string;
  infoText: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** Off, the box takes no taps; its explanation still opens. */
  enabled?: boolean;
}

/** A check box that explains itself, as "Packing Kayu" does. */
export function InfoCheckbox({ label, infoText, ...checkbox }: InfoCheckboxProps) {
  return (
    <div className="flex items-center">
      <CheckboxRow {...checkbox}>{label}</CheckboxRow>
      <InfoTip title={label} text={infoText} />
    </div>
  );
}
