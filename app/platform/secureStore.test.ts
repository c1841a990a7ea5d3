/*
 * Tests the queue with a slow store that sometimes fails, then the browser store without storage
 * and with a full one, and finally the iOS store over several starts of the app. The module picks
 * its store while it loads, so the later tests reset the modules and import it again under other
 * globals or mocks.
 */
import { expect, test, vi } from "vitest";
import { inOrder, secureStore } from "./secureStore";

test("runs operations one after the other, also after a failure", async () => {
  const log: string[] = [];
  const texts = new Map<string, string>();
  // Logs when the work is done, not when it is requested. Without the queue, the reads with 0 ms
  // would be logged before the first write with 5 ms.
  const after = async <T>(milliseconds: number, note: string, work: () => T) => {
    await new Promise((done) => setTimeout(done, milliseconds));
    log.push(note);
    return work();
  };
  const store = inOrder({
    read: (key) => after(0, `read ${key}`, () => texts.get(key) ?? null),
    write: (key, text) => after(5, `write ${text}`, () => void texts.set(key, text)),
    remove: (key) =>
      after(2, `remove ${key}`, () => {
        // Only the caller of `remove` may see this error. The operations queued after it still
        // have to run.
        throw new Error("locked");
      }),
    clear: () => after(1, "clear", () => texts.clear()),
  });

  // All six operations are requested at once, so only the queue can keep them in order.
  const results = await Promise.allSettled([
    store.write("token", "old"),
    store.remove("token"),
    store.write("token", "new"),
    store.read("token"),
    store.clear(),
    store.read("token"),
  ]);

  expect(log).toEqual(["write old", "remove token", "write new", "read token", "clear", "read token"]);
  expect(results.map(({ status }) => status)).toEqual([
    "fulfilled",
    "rejected",
    "fulfilled",
    "fulfilled",
    "fulfilled",
    "fulfilled",
  ]);
  expect(results[3]).toMatchObject({ value: "new" });
  expect(results[5]).toMatchObject({ value: null });
});

test("keeps the values in memory if the browser offers no storage", async () => {
  await secureStore.write("is_login", "true");
  expect(await secureStore.read("is_login")).toBe("true");
  await secureStore.clear();
  expect(await secureStore.read("is_login")).toBeNull();
});

test("still reads the session from a browser storage that is full", async () => {
  vi.resetModules();
  // Writing to a frozen object throws in a module, as a full storage does. The length of 1
  // matters: with 0, the store would try a write, fail, and fall back to memory without the old
  // session.
  vi.stubGlobal("localStorage", Object.freeze({ "velunda.token": "of the last run", length: 1 }));
  const { secureStore: full } = await import("./secureStore");
  // The stub can go already, because the store took hold of the storage object while loading.
  vi.unstubAllGlobals();
  expect(await full.read("token")).toBe("of the last run");
  await expect(full.write("token", "new")).rejects.toThrow();
});

test("on iOS, deletes the session of an earlier installation, even if that fails at first, but keeps a new one", async () => {
  // The keychain and the files are declared outside `start`, so they outlast each simulated start.
  // A token without any files is the state after a reinstallation.
  const keychain = new Map([["token", "of the removed app"]]);
  const files: { name: string }[] = [];
  const start = async () => {
    vi.resetModules();
    return (await import("./secureStore")).secureStore;
  };
  vi.doMock("@capacitor/core", () => ({ Capacitor: { isNativePlatform: () => true, getPlatform: () => "ios" } }));
  // The `then` below never calls back. If `withPlugin` let a promise resolve with the plugin
  // itself, that promise would stay pending.
  vi.doMock("@aparajita/capacitor-secure-storage", () => ({
    KeychainAccess: {},
    SecureStorage: {
      setDefaultKeychainAccess: async () => {},
      getItem: async (key: string) => keychain.get(key) ?? null,
      setItem: async (key: string, text: string) => keychain.set(key, text),
      clear: vi.fn(async () => keychain.clear()).mockRejectedValueOnce(new Error("locked")),
      // biome-ignore lint/suspicious/noThenProperty: a plugin has a method for every name
      then: () => {},
    },
  }));
  vi.doMock("@capacitor/filesystem", () => ({
    Directory: {},
    Encoding: {},
    Filesystem: {
      readdir: async () => ({ files }),
      writeFile: async ({ path }: { path: string }) => files.push({ name: path }),
    },
  }));

  // The first clearing fails, so no "installed" file is written, and the old token is not handed
  // out.
  await expect((await start()).read("token")).rejects.toThrow("locked");
  // The second start clears successfully and writes the file. The third one, at the end, finds it
  // and keeps the new token.
  const store = await start();
  expect(await store.read("token")).toBeNull();
  await store.write("token", "new");
  expect(await store.read("token")).toBe("new");
  expect(await (await start()).read("token")).toBe("new");
});
