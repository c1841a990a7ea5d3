import { clear, del, get, keys, set } from "idb-keyval";

/**
 * The changes that are not stored yet, or never will be, as on a full phone: the new values, and undefined for each
 * removed value. They last as long as the page.
 */
const unsaved = new Map<string, unknown>();

/**
 * True after a read without a response. Until the next start of the app, all changes then stay in memory. Otherwise,
 * they would replace stored values that could not be read.
 */
let isSilent = false;

/** Stores values that may be too large for the secure store, such as photos. They survive a restart of the app. */
export const pageStorage = {
  read: async (name: string) => (unsaved.has(name) ? unsaved.get(name) : ifPossible<unknown>(() => get(name), "read")),
  write: (name: string, value: unknown) => change(name, value, () => set(name, value)),
  remove: (name: string) => change(name, undefined, () => del(name)),
  async names() {
    const saved = (await ifPossible(async () => (await keys()).map(String), "read")) ?? [];
    const added = [...unsaved].flatMap(([name, value]) => (value === undefined ? [] : name));
    return [...saved.filter((name) => !unsaved.has(name)), ...added];
  },
  async clear() {
    unsaved.clear();
    isSilent = false;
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

/** In milliseconds. A read takes longer than a change if it has to wait until large photos are stored. */
const maxWait = { change: 3000, read: 10_000 };

/**
 * Ignores errors, and doesn't wait forever. The app has to work without storage, for example on a full phone, in some
 * private windows, and in Safari, whose storage sometimes doesn't respond until the next restart.
 */
async function ifPossible<T>(access: () => Promise<T>, kind: keyof typeof maxWait = "change"): Promise<T | undefined> {
  if (isSilent) return undefined;
  const silence = new Promise<typeof noResponse>((end) => setTimeout(end, maxWait[kind], noResponse));
  try {
    const response = await Promise.race([access(), silence]);
    if (response !== noResponse) return response;
    isSilent ||= kind === "read";
  } catch {
    // the value stays in memory
  }
  return undefined;
}
const noResponse = Symbol("no response");
