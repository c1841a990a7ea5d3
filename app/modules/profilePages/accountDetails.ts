import { parseDateTime } from "@/core/clock";
import type { UserModel } from "@/modules/profile/profile.model";
import { formatDate } from "@/ui/format/dates";
import { containsEmoji } from "@/ui/format/texts";

/** The personal data that members can edit without a verification code. */
export interface AccountDetails {
  readonly name: string;
  readonly birthPlace: string;
  /** Null also for a date that can't be read, so that the form doesn't show today's date. */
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

/** Ignores upper and lower case. */
export function isSameAccount(one: AccountDetails, other: AccountDetails): boolean {
  const plain = ({ name, birthPlace, birthDate, gender }: AccountDetails) =>
    JSON.stringify([name, birthPlace, birthDate && formatDate(birthDate, "iso"), gender]).toLowerCase();
  return plain(one) === plain(other);
}

/** Returns an error for each field that keeps the account from being saved. */
export function problemsOf({ name, gender }: AccountDetails) {
  const emoji = containsEmoji(name) ? "Nama Lengkap tidak boleh mangandung emoji." : undefined;
  return {
    name: name.trim() ? emoji : "Nama Lengkap tidak boleh kosong.",
    // no earlier form asks for the gender, so it may be missing
    gender: gender ? undefined : "Jenis kelamin tidak boleh kosong.",
  };
}

/** Returns the details under the profile's field names, without those that the member has not given. */
export const profileOf = ({ name, birthPlace, birthDate, gender }: Partial<AccountDetails>) => ({
  ...(name && { name }),
  ...(gender && { gender }),
  ...(birthPlace && { pob: birthPlace }),
  ...(birthDate && { dob: formatDate(birthDate, "iso") }),
});
