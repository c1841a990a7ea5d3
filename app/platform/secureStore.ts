import type { SecureStoragePlugin } from "@aparajita/capacitor-secure-storage";
import { isIos, isNative } from "./runtime";

/** Stores texts by their keys. On phones, the system encrypts them. */
interface TextStore {
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

/** Runs all operations of a store one after the other, also after a failed operation. */
export function inOrder(store: TextStore): TextStore {
  let last: Promise<unknown> = Promise.resolve();
  function next<T>(operation: () => Promise<T>): Promise<T> {
    const result = last.then(operation);
    last = result.catch(() => {});
    return result;
  }
  return {
    read: (key) => next(() => store.read(key)),
    write: (key, text) => next(() => store.write(key, text)),
    remove: (key) => next(() => store.remove(key)),
    clear: () => next(() => store.clear()),
  };
}

const phoneStore: TextStore = {
  read: (key) => withPlugin((store) => store.getItem(key)),
  write: (key, text) => withPlugin((store) => store.setItem(key, text)),
  remove: (key) => withPlugin((store) => store.removeItem(key)),
  clear: () => withPlugin((store) => store.clear()),
};

let isOurs = !isIos;

/**
 * Passes the plugin to `use` instead of returning it. A promise that resolves with an object calls the object's `then`,
 * and a plugin has a method for every name.
 */
async function withPlugin<T>(use: (store: SecureStoragePlugin) => Promise<T>): Promise<T> {
  const { KeychainAccess, SecureStorage } = await import("@aparajita/capacitor-secure-storage");
  if (!isOurs) {
    // iOS can reload the page while the phone is locked. By default, the page could not read the session then, and would
    // sign the member out.
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlock);
    await clearAtFirstStart(SecureStorage);
  }
  isOurs = true;
  return use(SecureStorage);
}

/**
 * Clears the store at the first start after an installation. When the app is removed, iOS keeps the secure store, and
 * with it the session, but deletes the app's files. A missing file therefore shows that the app was installed again. It
 * is written only after the store was cleared, so that the next start tries again after a failure.
 */
async function clearAtFirstStart(store: SecureStoragePlugin): Promise<void> {
  const { Directory, Encoding, Filesystem } = await import("@capacitor/filesystem");
  const directory = Directory.Library;
  const { files } = await Filesystem.readdir({ directory, path: "" });
  if (files.some(({ name }) => name === "installed")) return;
  await store.clear();
  await Filesystem.writeFile({ directory, path: "installed", data: "yes", encoding: Encoding.UTF8 });
}

const prefix = "velunda.";

function browserStore(): TextStore {
  const texts = localStorageOrMemory();
  return {
    read: async (key) => texts[prefix + key] ?? null,
    write: async (key, text) => {
      texts[prefix + key] = text;
    },
    remove: async (key) => {
      delete texts[prefix + key];
    },
    clear: async () => {
      for (const key of Object.keys(texts)) if (key.startsWith(prefix)) delete texts[key];
    },
  };
}

/**
 * Returns the browser's storage. Where it is refused, as in some private windows, the values last as long as the page.
 * A full storage is still returned, because it may hold a session.
 */
function localStorageOrMemory(): Record<string, string> {
  try {
    if (!localStorage.length) {
      localStorage.setItem(prefix, "");
      localStorage.removeItem(prefix);
    }
    return localStorage;
  } catch {
    return {};
  }
}

export const secureStore = inOrder(isNative ? phoneStore : browserStore());
