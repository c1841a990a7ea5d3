import type { SecureStoragePlugin } from "@aparajita/capacitor-secure-storage";
import { isIos, isNative } from "./runtime";

/** Texts under keys. On phones the system encrypts them. */
export interface TextStore {
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

/** Carries out every operation after the ones issued before it, whether those succeeded or not. */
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

/** No promise may give out a plugin itself, which takes the question for its `then` as a call. */
async function withPlugin<T>(use: (store: SecureStoragePlugin) => Promise<T>): Promise<T> {
  const { SecureStorage } = await import("@aparajita/capacitor-secure-storage");
  if (!isOurs && (await isFirstStart())) await SecureStorage.clear();
  isOurs = true;
  return use(SecureStorage);
}

/** iOS keeps the store when the app is removed, and with it the session. A file goes with the app, and so can tell. */
async function isFirstStart(): Promise<boolean> {
  const { Directory, Encoding, Filesystem } = await import("@capacitor/filesystem");
  const directory = Directory.Library;
  const { files } = await Filesystem.readdir({ directory, path: "" });
  if (files.some(({ name }) => name === "installed")) return false;
  await Filesystem.writeFile({ directory, path: "installed", data: "yes", encoding: Encoding.UTF8 });
  return true;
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

/** Some browsers refuse storage, in private windows for one. Then the values last as long as the page. */
function localStorageOrMemory(): Record<string, string> {
  try {
    localStorage.setItem(prefix, "");
    localStorage.removeItem(prefix);
    return localStorage;
  } catch {
    return {};
  }
}

export const secureStore = inOrder(isNative ? phoneStore : browserStore());
