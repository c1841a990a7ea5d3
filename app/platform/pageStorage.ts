import { clear, del, get, keys, set } from "idb-keyval";

/**
 * The changes that are not stored yet, or never will be, as on a full phone: the new values, and undefined for a removed
 * value. They last as long as the page.
 */
const unsaved = new Map<string, unknown>();

/** Stores values that may be too large for the secure store, such as photos. They survive a restart of the app. */
export const pageStorage = {
  read: async (name: string) => (unsaved.has(name) ? unsaved.get(name) : ifPossible<unknown>(() => get(name))),
  write: (name: string, value: unknown) => change(name, value, () => set(name, value)),
  remove: (name: string) => change(name, undefined, () => del(name)),
  async names() {
    const saved = (await ifPossible(async () => (await keys()).map(String))) ?? [];
    const added = [...unsaved].flatMap(([name, value]) => (value === undefined ? [] : name));
    return [...saved.filter((name) => !unsaved.has(name)), ...added];
  },
  async clear() {
    unsaved.clear();
    await ifPossible(() => clear());
  },
};

async function change(name: string, value: unknown, store: () => Promise<void>) {
  unsaved.set(name, value);
  await ifPossible(async () => {
    await store();
    // a newer change may be waiting
    if (unsaved.get(name) === value) unsaved.delete(name);
  });
}

/**
 * Ignores errors, and gives up after three seconds. The app has to work without storage, for example on a full phone, in
 * some private windows, and in Safari, whose storage sometimes doesn't respond until the next restart.
 */
async function ifPossible<T>(access: () => Promise<T>): Promise<T | undefined> {
  const maxWait = new Promise<undefined>((end) => setTimeout(end, 3000));
  try {
    return await Promise.race([access(), maxWait]);
  } catch {
    return undefined;
  }
}
