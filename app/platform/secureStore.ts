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
  read: async (key) => (await openPhoneStore()).getItem(key),
  write: async (key, text) => (await openPhoneStore()).setItem(key, text),
  remove: async (key) => (await openPhoneStore()).removeItem(key),
  clear: async () => (await openPhoneStore()).clear(),
};

let isOurs = !isIos;

async function openPhoneStore() {
  const { SecureStorage } = await import("@aparajita/capacitor-secure-storage");
  if (!isOurs && (await isFirstStart())) await SecureStorage.clear();
  isOurs = true;
  return SecureStorage;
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
