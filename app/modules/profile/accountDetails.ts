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

/** There is something to save, and nothing is missing that every account has. */
export function isSavable(details: AccountDetails, user: UserModel): boolean {
  const needed = [details.name, user.email, user.phone, details.gender && String(details.gender)];
  return needed.every((text) => text?.trim()) && !isSameAccount(details, accountDetailsOf(user));
}

export const nameProblem = (name: string) =>
  containsEmoji(name) ? "Nama Lengkap tidak boleh mangandung emoji." : undefined;
