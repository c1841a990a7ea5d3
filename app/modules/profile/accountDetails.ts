import { parseDateTime } from "@/core/clock";
import { formatDate } from "@/ui/format/dates";
import { containsEmoji } from "@/ui/format/texts";
import type { UserModel } from "./profile.model";

/** What a member tells of himself. */
export interface AccountDetails {
  readonly name: string;
  readonly birthPlace: string;
  /** None also for a date that can't be read: nobody is born today. */
  readonly birthDate: Date | null;
  readonly gender: Gender | null;
}
export type Gender = 1 | 2;

export const genderNames: Readonly<Record<Gender, string>> = { 1: "Laki-laki", 2: "Perempuan" };

export function accountDetailsOf({ name, pob, dob, gender }: UserModel): AccountDetails {
  return {
    name: name ?? "",
    birthPlace: pob ?? "",
    birthDate: readDate(dob),
    gender: gender === 1 || gender === 2 ? gender : null,
  };
}

function readDate(text: string | null): Date | null {
  try {
    return text === null ? null : parseDateTime(text);
  } catch {
    return null;
  }
}

/** Another case of the letters changes nothing. */
export function isSameAccount(one: AccountDetails, other: AccountDetails): boolean {
  const plain = ({ name, birthPlace, birthDate, gender }: AccountDetails) =>
    JSON.stringify([name, birthPlace, birthDate && formatDate(birthDate, "iso"), gender]).toLowerCase();
  return plain(one) === plain(other);
}

/** What keeps an account from being saved, for each field in words of its own. */
export function problemsOf({ name, gender }: AccountDetails) {
  const emoji = containsEmoji(name) ? "Nama Lengkap tidak boleh mangandung emoji." : undefined;
  return {
    name: name.trim() ? emoji : "Nama Lengkap tidak boleh kosong.",
    // nobody is asked for it before he comes here
    gender: gender ? undefined : "Jenis kelamin tidak boleh kosong.",
  };
}

/** The details by the names that the profile has for them. What he hasn't told is left out. */
export const profileOf = ({ name, birthPlace, birthDate, gender }: Partial<AccountDetails>) => ({
  ...(name && { name }),
  ...(gender && { gender }),
  ...(birthPlace && { pob: birthPlace }),
  ...(birthDate && { dob: formatDate(birthDate, "iso") }),
});
