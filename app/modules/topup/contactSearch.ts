import type { Contact } from "@/platform/contacts";
import { matchesSearch } from "@/ui/format/texts";

/** One phone number of a contact, with the contact's name. */
export interface ContactNumber {
  readonly name: string;
  readonly number: string;
}

/** Lists each number of a contact separately, so that the user tops up exactly the number that the search has found. */
export const numbersOf = (contacts: readonly Contact[]): readonly ContactNumber[] =>
  contacts.flatMap(({ name, phoneNumbers }) => phoneNumbers.filter(Boolean).map((number) => ({ name, number })));

/** Finds all numbers of contacts whose name contains the text, and all numbers that contain it. */
export const searchContacts = (numbers: readonly ContactNumber[], text: string): readonly ContactNumber[] =>
  numbers.filter(({ name, number }) => matchesSearch(name, text) || matchesSearch(number, text));
