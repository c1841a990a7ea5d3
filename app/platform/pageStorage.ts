import { clear, del, get, keys, set } from "idb-keyval";

/** Stores values that are too large for the secure store, such as photos. They survive a restart of the app. */
export const pageStorage = {
  read: (name: string) => ifPossible<unknown>(() => get(name)),
  write: (name: string, value: unknown) => ifPossible(() => set(name, value)),
  remove: (name: string) => ifPossible(() => del(name)),
  names: () => ifPossible(async () => (await keys()).map(String)),
  clear: () => ifPossible(() => clear()),
};

/** Ignores errors. There is no storage on a full phone and in a private window, and the app has to work without it. */
async function ifPossible<T>(access: () => Promise<T>): Promise<T | undefined> {
  try {
    return await access();
  } catch {
    return undefined;
  }
}
