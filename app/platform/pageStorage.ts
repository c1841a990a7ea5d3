import { clear, del, get, keys, set } from "idb-keyval";

/** What the page keeps between its runs though it is too large for the secure store, such as photos. */
export const pageStorage = {
  read: (name: string) => ifPossible<unknown>(() => get(name)),
  write: (name: string, value: unknown) => ifPossible(() => set(name, value)),
  remove: (name: string) => ifPossible(() => del(name)),
  names: () => ifPossible(async () => (await keys()).map(String)),
  clear: () => ifPossible(() => clear()),
};

/** A full phone and a private window have no room for it, and nobody shall fail for that. */
async function ifPossible<T>(access: () => Promise<T>): Promise<T | undefined> {
  try {
    return await access();
  } catch {
    return undefined;
  }
}
