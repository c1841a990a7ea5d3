/*
 * Tests how `pageStorage` behaves when the browser's storage is absent, full, slow or silent. The
 * functions of `idb-keyval` stay real but are spied on, so a test replaces single calls and the
 * others fail for lack of IndexedDB. Values must then be served from memory.
 */
import { clear, del, get, keys, set } from "idb-keyval";
import { afterEach, expect, test, vi } from "vitest";
import { pageStorage } from "./pageStorage";

vi.mock("idb-keyval", { spy: true });
// Drops fake clocks and prepared answers, which would otherwise leak into the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

test("keeps values in memory if the browser can't store them", async () => {
  // there is no IndexedDB in this test
  await pageStorage.write("draft", "Halo kak");
  expect([await pageStorage.read("draft"), await pageStorage.names()]).toEqual(["Halo kak", ["draft"]]);
  await pageStorage.remove("draft");
  expect([await pageStorage.read("draft"), await pageStorage.names()]).toEqual([undefined, []]);
});

test("doesn't bring back a value that was removed while it was being written to a full phone", async () => {
  vi.mocked(set).mockRejectedValueOnce(new DOMException("", "QuotaExceededError"));
  const writing = pageStorage.write("draft", "Halo kak");
  // The write isn't awaited first, so the removal starts before the failure is handled. Keeping
  // the text in memory after that failure would undo the removal.
  await pageStorage.remove("draft");
  await writing;
  expect(await pageStorage.read("draft")).toBeUndefined();
});

test("keeps the newer value if only the older value could be stored", async () => {
  // Only the first `set` succeeds. The second reaches the real function and fails, so the newer
  // text must win from memory.
  vi.mocked(set).mockResolvedValueOnce();
  await Promise.all([pageStorage.write("draft", "Halo"), pageStorage.write("draft", "Halo kak")]);
  expect(await pageStorage.read("draft")).toBe("Halo kak");
});

test("doesn't read a removed value again if a full phone can't delete it", async () => {
  vi.mocked(get).mockResolvedValueOnce("Halo kak");
  vi.mocked(keys).mockResolvedValueOnce(["draft"]);
  vi.mocked(del).mockRejectedValueOnce(new DOMException("", "QuotaExceededError"));
  await pageStorage.remove("draft");
  expect([await pageStorage.read("draft"), await pageStorage.names()]).toEqual([undefined, []]);
});

test("waits for a slow phone to read a stored photo", async () => {
  vi.useFakeTimers();
  // 8 seconds must still count as slow, while the next test expects a silent read to be given up
  // within 10.
  vi.mocked(get).mockReturnValueOnce(new Promise((answer) => setTimeout(answer, 8000, "photo")));
  const reading = pageStorage.read("picture");
  await vi.advanceTimersByTimeAsync(8000);
  expect(await reading).toBe("photo");
});

test("keeps changes in memory if the browser's storage doesn't respond, and replaces nothing unread", async () => {
  vi.useFakeTimers();
  const silence = new Promise<never>(() => {});
  vi.mocked(set).mockReturnValue(silence);
  vi.mocked(get).mockReturnValue(silence);
  const writing = pageStorage.write("order", "cart");
  // Moving the clock must come before the await: the mocked `set` never settles, so only a time
  // limit can end the write.
  await vi.advanceTimersByTimeAsync(3000);
  await writing;
  const reading = pageStorage.read("chat");
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await reading).toBeUndefined();

  await pageStorage.write("chat", "Halo kak");
  expect(await Promise.all(["order", "chat"].map(pageStorage.read))).toEqual(["cart", "Halo kak"]);
  // "chat" never reaches `set`: its stored value couldn't be read, so writing could replace
  // something unknown.
  expect(vi.mocked(set).mock.calls).toEqual([["order", "cart"]]);
  await pageStorage.clear();
  expect(clear).toHaveBeenCalled();
});
