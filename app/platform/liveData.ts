import { firebaseApp } from "./firebase";
import { isSandbox, unsubscribeAll } from "./runtime";
import { onSandboxEvent, readFromSandbox } from "./sandboxServer";

/** Calls the listener with the value at the path, now and after every change, until the returned function is called. */
export function watchValue(path: string, listener: (value: unknown) => void): () => void {
  let isWatched = true;
  const watch = isSandbox ? watchSandbox : watchFirebase;
  // Without the database, the page is simply not updated live.
  const subscription = watch(path, (value) => isWatched && listener(value)).catch(() => () => {});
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

/**
 * Loads the library. `forceWebSockets` is needed because the library would replace a failed web socket by scripts from
 * its server, which the page's security policy blocks.
 */
function database() {
  library ??= import("firebase/database").then((loaded) => {
    loaded.forceWebSockets();
    return loaded;
  });
  return library;
}

type Watch = (path: string, listener: (value: unknown) => unknown) => Promise<() => void>;

const watchFirebase: Watch = async (path, listener) => {
  const app = await firebaseApp();
  if (!app) return () => {};
  const { getDatabase, onValue, ref } = await database();
  return onValue(ref(getDatabase(app), path), (snapshot) => listener(snapshot.val()));
};

const watchSandbox: Watch = async (path, listener) => {
  let last: string | undefined;
  let reading = Promise.resolve();
  const read = async () => {
    const value = await readValue(path);
    const text = JSON.stringify(value);
    if (text !== last) listener(value);
    last = text;
  };
  const refresh = () => {
    reading = reading.then(read).catch(() => {});
  };
  refresh();
  return unsubscribeAll(onSandboxEvent("live", refresh), onSandboxEvent("open", refresh));
};
