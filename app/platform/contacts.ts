/*
 * Turns the phone's address book into a plain list of names and numbers. A simulated denial is
 * checked first, then the sandbox gets invented people and browsers an empty list, so the plugin
 * is loaded only on a phone. A denial, simulated or real, reaches the caller as the same kind of
 * error.
 */
import { PermissionDenied } from "./permissions";
import { isNative, isSandbox } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export interface Contact {
  name: string;
  phoneNumbers: string[];
}

/** Returns the contacts that the app may read, sorted by name. Browsers have no address book. */
export async function readContacts(): Promise<Contact[]> {
  if (simulatedDevice.permissions.contacts === "denied") throw new PermissionDenied("contacts");
  if (isSandbox) return inventedContacts;
  if (!isNative) return [];
  const { Contacts } = await import("@capacitor-community/contacts");
  const permission = (await Contacts.requestPermissions()).contacts;
  // With "limited", the user shares only some of the contacts, which counts as success with a
  // shorter list.
  if (permission !== "granted" && permission !== "limited") throw new PermissionDenied("contacts");
  const { contacts } = await Contacts.getContacts({ projection: { name: true, phones: true } });
  return contacts
    .map(({ name, phones = [] }) => ({
      name: name?.display ?? "",
      phoneNumbers: phones.flatMap(({ number }) => number ?? []),
    }))
    .sort((a, b) => a.name.localeCompare(b.name, "id"));
}

const inventedContacts: Contact[] = [
  { name: "Ayu Contoh", phoneNumbers: ["+62 812-0000-0001"] },
  { name: "Bima Contoh", phoneNumbers: ["0813 0000 0002", "021 0000 002"] },
  { name: "Citra Contoh", phoneNumbers: [] },
];
