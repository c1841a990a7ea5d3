import { InfoTip } from "../buttons/InfoTip";
import { CheckboxRow } from "./CheckboxRow";

interface InfoCheckboxProps {
  label: string;
  infoText: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** If false, the check box can't be changed, but its explanation can still be opened. */
  enabled?: boolean;
}

/** A check box with an info icon that opens an explanation, for example "Packing Kayu". */
export function InfoCheckbox({ label, infoText, ...checkbox }: InfoCheckboxProps) {
  return (
    <div className="flex items-center">
      <CheckboxRow {...checkbox}>{label}</CheckboxRow>
      <InfoTip title={label} text={infoText} />
    </div>
  );
}
