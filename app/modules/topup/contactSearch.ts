import type { Contact } from "@/platform/contacts";

/** One of somebody's numbers. */
export interface ContactNumber {
  readonly name: string;
  readonly number: string;
}

/** Each number is a choice of its own, so that nobody tops up another phone than he has found. */
export const numbersOf = (contacts: readonly Contact[]): readonly ContactNumber[] =>
  contacts.flatMap(({ name, phoneNumbers }) => phoneNumbers.filter(Boolean).map((number) => ({ name, number })));

/** All whose name holds the text, in any case, and the numbers that hold it exactly as typed. */
export function searchContacts(numbers: readonly ContactNumber[], text: string): readonly ContactNumber[] {
  const search = text.toLowerCase();
  return numbers.filter(({ name, number }) => name.toLowerCase().includes(search) || number.includes(text));
}
