import type { Contact } from "@/platform/contacts";

/** Everybody whose name holds the text, in any case, or one of whose numbers holds it exactly as typed. */
export function searchContacts(contacts: readonly Contact[], text: string): readonly Contact[] {
  const name = text.toLowerCase();
  return contacts.filter(
    (contact) =>
      contact.name.toLowerCase().includes(name) || contact.phoneNumbers.some((number) => number.includes(text)),
  );
}

/** "+62 812-0000-0001" as people dial it at home: "081200000001". */
export const localPhoneNumber = (number: string) => number.replaceAll("+62", "0").replace(/[ -]/g, "");
