/*
 * Shows a birth date in a read-only field that opens a date picker when pressed. The field judges
 * the date itself: the result of `birthDateError` decides both the error text and the badge, while
 * the owner just stores what `onChange` passes on.
 */
import CalendarIcon from "icon:calendar-blank";
import { nowDateTime, parseDateTime } from "@/core/clock";
import { pickDate } from "@/ui/fields/pickDate";
import { TextField } from "@/ui/fields/TextField";
import { formatDate } from "@/ui/format/dates";
import { birthDateError } from "../../birthDate";
import { FieldBadge } from "./FieldBadge";

interface BirthDateFieldProps {
  value: Date | null;
  onChange: (birthDate: Date) => void;
  /** Shown unless the age is wrong: the field checks the age itself, and has its own error for it. */
  errorText?: string;
}

export function BirthDateField({ value, onChange, errorText }: BirthDateFieldProps) {
  const error = birthDateError(value);
  const pick = async () => {
    const today = nowDateTime();
    // The choice runs from 1930 up to the present, and the picker starts at today if there is no
    // date yet. Without a picked date, the old value stays.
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
      errorText={error ?? errorText}
      suffix={value ? <FieldBadge isRight={!error} /> : undefined}
    />
  );
}
