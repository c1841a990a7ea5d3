import { firebaseApp } from "./firebase";
import { isSandbox } from "./runtime";
import { onSandboxEvent, readFromSandbox } from "./sandboxServer";

/** Reports the value at the path now and after every change, until the answer is called. */
export function watchValue(path: string, listener: (value: unknown) => void, limit?: { first: number }): () => void {
  let isWatched = true;
  const watch = isSandbox ? watchSandbox : watchFirebase;
  // Without the database the page simply isn't live.
  const subscription = watch(path, (value) => isWatched && listener(value), limit).catch(() => () => {});
  return () => {
    isWatched = false;
    void subscription.then((stop) => stop());
  };
}

export async function readValue(path: string): Promise<unknown> {
  if (isSandbox) return readFromSandbox(`live?path=${encodeURIComponent(path)}`);
  const app = await firebaseApp();
  if (!app) return null;
  const { get, getDatabase, ref } = await database();
  return (await get(ref(getDatabase(app), path))).val();
}

let library: Promise<typeof import("firebase/database")> | undefined;

/** Where a web socket has once failed, the library goes on with scripts from its server, which the page refuses. */
function database() {
  library ??= import("firebase/database").then((loaded) => {
    loaded.forceWebSockets();
    return loaded;
  });
  return library;
}

/**
 * The children of a value in the database's order: whole numbers first, by size, then the other keys by their letters.
 * Firebase hands out children with small numbers for keys as an array, with holes.
 */
export function children(value: unknown): [key: string, child: unknown][] {
  if (typeof value !== "object" || value === null) return [];
  return Object.entries(value)
    .filter(([, child]) => child !== null && child !== undefined)
    .sort(([a], [b]) => {
      if (isWhole(a) && isWhole(b)) return Number(a) - Number(b);
      if (isWhole(a) !== isWhole(b)) return isWhole(a) ? -1 : 1;
      return a < b ? -1 : 1;
    });
}

const isWhole = (key: string) => /^(0|-?[1-9]\d{0,9})$/.test(key);

type Watch = (path: string, listener: (value: unknown) => unknown, limit?: { first: number }) => Promise<() => void>;

const watchFirebase: Watch = async (path, listener, limit) => {
  const app = await firebaseApp();
  if (!app) return () => {};
  const { getDatabase, limitToFirst, onValue, query, ref } = await database();
  const place = ref(getDatabase(app), path);
  return onValue(limit ? query(place, limitToFirst(limit.first)) : place, (snapshot) => listener(snapshot.val()));
};

const watchSandbox: Watch = async (path, listener, limit) => {
  let last: string | undefined;
  let reading = Promise.resolve();
  const read = async () => {
    const value = await readValue(path);
    const shown = limit && value ? Object.fromEntries(children(value).slice(0, limit.first)) : value;
    const text = JSON.stringify(shown);
    if (text !== last) listener(shown);
    last = text;
  };
  const refresh = () => {
    reading = reading.then(read).catch(() => {});
  };
  refresh();
  return onSandboxEvent("live", refresh);
};
