import CalendarIcon from "icon:calendar-blank";
import { nowDateTime, parseDateTime } from "@/core/clock";
import { formatDate } from "@/ui/format/dates";
import { pickDate } from "@/ui/pickDate";
import { TextField } from "@/ui/TextField";
import { birthDateError } from "../../birthDate";
import { FieldBadge } from "./FieldBadge";

interface BirthDateFieldProps {
  value: Date | null;
  onChange: (birthDate: Date) => void;
  /** Whether a missing date is a mistake by now. */
  isChecked?: boolean;
}

export function BirthDateField({ value, onChange, isChecked = false }: BirthDateFieldProps) {
  const error = birthDateError(value);
  const pick = async () => {
    const today = nowDateTime();
    const picked = await pickDate({ initial: value ?? today, first: parseDateTime("1930-01-01"), last: today });
    if (picked) onChange(picked);
  };
  return (
    <TextField
      label="Tanggal Lahir"
      hint="DD/MM/YYYY"
      readOnly
      icon={CalendarIcon}
      value={value ? formatDate(value, "long") : ""}
      onPress={pick}
      errorText={error ?? (isChecked && !value ? "Tanggal Lahir harus diisi." : undefined)}
      suffix={value ? <FieldBadge isRight={!error} /> : undefined}
    />
  );
}
