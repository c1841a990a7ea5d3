/*
 * Checks that values survive a round trip through the secure store, and that unreadable ones do no
 * harm. The tests write with the helpers of `storage` or through `session`, then read back what
 * was really stored. `session.restore()` stands for a restart of the app, as it loads the session
 * from the store again. All tests share one store and one `session` object.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { secureStore } from "@/platform/secureStore";
import { session } from "./session";
import {
  readSecureText,
  readSecureValue,
  readStoredDate,
  StorageKey,
  storedDateText,
  updateSecureValue,
  writeSecureText,
  writeSecureValue,
} from "./storage";

beforeEach(() => secureStore.clear());

test("reads a missing or broken value as null, and replaces it with the next update", async () => {
  expect(await readSecureValue(StorageKey.lastSeen)).toBeNull();
  // Plain text skips `JSON.stringify`, so the later `JSON.parse` throws and the value reads as
  // null.
  await writeSecureText(StorageKey.lastSeen, "{kaput");
  expect(await readSecureValue(StorageKey.lastSeen)).toBeNull();
  await updateSecureValue(StorageKey.lastSeen, (old) => [...((old as number[]) ?? []), 1]);
  expect(await readSecureValue(StorageKey.lastSeen)).toEqual([1]);
});

test("runs updates of the same value one after the other", async () => {
  const add = (id: number) =>
    updateSecureValue(StorageKey.lastSeen, (old) => [...((old as number[] | null) ?? []), id]);
  // All three updates start before the first has finished. Without the queue per key, each could
  // read null, and only one id would remain.
  await Promise.all([1, 2, 3].map(add));
  expect(await readSecureValue(StorageKey.lastSeen)).toEqual([1, 2, 3]);
});

test("writes a date in the stored format, and reads it again", () => {
  // Months count from 0, so 4 is May. The milliseconds 123 become `.123000` in the text.
  const moment = new Date(2024, 4, 1, 13, 45, 10, 123);
  expect(storedDateText(moment)).toBe("2024-05-01 13:45:10.123000");
  expect(readStoredDate("2024-05-01 13:45:10.123000")).toEqual(moment);
});

test("restores the session after a restart, and ends it only once and only by its own token", async () => {
  await session.begin("lama");
  await session.begin("baru");
  // "baru" has replaced "lama", so a late call with the old token must not end the new session.
  expect(await session.end("lama")).toBe(false);
  await session.restore();
  expect(session.token).toBe("baru");
  expect(await session.end("baru")).toBe(true);
  expect(await session.end("baru")).toBe(false);
  await session.restore();
  expect(session.isLoggedIn).toBe(false);
  expect(await readSecureText(StorageKey.isLogin)).toBeNull();
});

test("keeps the session and the stored values if the secure store can't be read at start-up", async () => {
  await session.begin("lama");
  await writeSecureValue(StorageKey.lastSeen, [1]);
  const busy = async () => {
    throw new Error("busy");
  };
  const reading = vi.spyOn(secureStore, "read").mockImplementation(busy);
  await session.restore();
  // The update must reject before it writes: if the failed read counted as null, `[]` would
  // replace `[1]`.
  await expect(updateSecureValue(StorageKey.lastSeen, () => [])).rejects.toThrow("busy");
  reading.mockRestore();
  await session.restore();
  expect(session.token).toBe("lama");
  expect(await readSecureValue(StorageKey.lastSeen)).toEqual([1]);
});

test("ignores and deletes a stored session without a token", async () => {
  await writeSecureText(StorageKey.isLogin, "true");
  await writeSecureValue(StorageKey.accessToken, "");
  await session.restore();
  expect(session.isLoggedIn).toBe(false);
  expect(await readSecureText(StorageKey.isLogin)).toBeNull();
});
