/*
 * Asks the user for a new text, birth date or gender in one shared kind of sheet and returns the
 * answer, without saving it anywhere. Each function gives `editValue` a title, the current value
 * and a function that draws the field from the draft and reports changes through `change`. Callers
 * must expect undefined as well as a value.
 */
import CalendarIcon from "icon:calendar-blank";
import { nowDateTime, parseDateTime } from "@/core/clock";
import { pickDate } from "@/ui/fields/pickDate";
import { RadioRow } from "@/ui/fields/RadioRow";
import { TextField } from "@/ui/fields/TextField";
import { formatDate } from "@/ui/format/dates";
import { type Gender, genderNames } from "../../accountDetails";
import { editValue } from "./EditValueSheet";

/** Lets the user change a text, which must not be empty. */
export async function editText(label: string, text: string, note: string): Promise<string | undefined> {
  const edited = await editValue({
    title: `Edit ${label}`,
    initial: text,
    // Blanks alone count as missing. Without this, "  " would be accepted and the trim below would
    // return an empty text.
    isMissing: (typed) => !typed.trim(),
    children: (typed, change) => (
      <TextField hint={label} kind="name" value={typed} onChange={change} help={note} autoFocus />
    ),
  });
  return edited?.trim();
}

export function editBirthDate(birthDate: Date | null): Promise<Date | null | undefined> {
  return editValue({
    title: "Edit Tanggal Lahir",
    initial: birthDate,
    children: (date, change) => (
      <TextField
        hint="Masukkan tanggal lahir"
        value={date ? formatDate(date, "long") : ""}
        readOnly
        onPress={async () => {
          // With no date yet, the picker starts at 1 January 2000. The choice runs from 1930 up to
          // the present moment, so a future birth date is out of range.
          const initial = date ?? parseDateTime("2000-01-01");
          const picked = await pickDate({ initial, first: parseDateTime("1930-01-01"), last: nowDateTime() });
          // A picker that returns nothing leaves the draft as it was.
          if (picked) change(picked);
        }}
        suffix={<CalendarIcon className="size-20" />}
        help="Tanggal Lahir tidak akan ditampilkan di profil publik anda."
      />
    ),
  });
}

export function editGender(gender: Gender | null): Promise<Gender | null | undefined> {
  return editValue({
    title: "Edit Jenis Kelamin",
    initial: gender,
    // A gender of null equals neither 1 nor 2, so both rows start unselected.
    children: (chosen, change) =>
      ([1, 2] as const).map((each) => (
        <RadioRow
          key={each}
          label={genderNames[each]}
          selected={each === chosen}
          mark="end"
          onPress={() => change(each)}
        />
      )),
  });
}
