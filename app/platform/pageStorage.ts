import { clear, del, get, keys, set } from "idb-keyval";

/** The values that are not stored yet, or never will be, as on a full phone. They last as long as the page. */
const unsaved = new Map<string, unknown>();

/** Stores values that may be too large for the secure store, such as photos. They survive a restart of the app. */
export const pageStorage = {
  read: async (name: string) => (unsaved.has(name) ? unsaved.get(name) : ifPossible<unknown>(() => get(name))),
  async write(name: string, value: unknown) {
    unsaved.set(name, value);
    await ifPossible(async () => {
      await set(name, value);
      // a newer value may be waiting
      if (unsaved.get(name) === value) unsaved.delete(name);
    });
  },
  async remove(name: string) {
    unsaved.delete(name);
    await ifPossible(() => del(name));
  },
  async names() {
    const saved = (await ifPossible(async () => (await keys()).map(String))) ?? [];
    return [...new Set([...saved, ...unsaved.keys()])];
  },
  async clear() {
    unsaved.clear();
    await ifPossible(() => clear());
  },
};

/** Ignores errors. The app has to work without storage, for example on a full phone or in some private windows. */
async function ifPossible<T>(access: () => Promise<T>): Promise<T | undefined> {
  try {
    return await access();
  } catch {
    return undefined;
  }
}
