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

test("what is missing or broken reads as nothing; the next change starts afresh", async () => {
  expect(await readSecureValue(StorageKey.lastSeen)).toBeNull();
  await writeSecureText(StorageKey.lastSeen, "{kaput");
  expect(await readSecureValue(StorageKey.lastSeen)).toBeNull();
  await updateSecureValue(StorageKey.lastSeen, (old) => [...((old as number[]) ?? []), 1]);
  expect(await readSecureValue(StorageKey.lastSeen)).toEqual([1]);
});

test("changes of one value wait for each other", async () => {
  const add = (id: number) =>
    updateSecureValue(StorageKey.lastSeen, (old) => [...((old as number[] | null) ?? []), id]);
  await Promise.all([1, 2, 3].map(add));
  expect(await readSecureValue(StorageKey.lastSeen)).toEqual([1, 2, 3]);
});

test("the prompts' timers keep the device's own time", () => {
  const moment = new Date(2024, 4, 1, 13, 45, 10, 123);
  expect(storedDateText(moment)).toBe("2024-05-01 13:45:10.123000");
  expect(readStoredDate("2024-05-01 13:45:10.123000")).toEqual(moment);
});

test("a session is taken up by the next run, and ends once", async () => {
  await session.begin("lama");
  await session.begin("baru");
  expect(await session.end("lama")).toBe(false);
  await session.restore();
  expect(session.token).toBe("baru");
  expect(await session.end("baru")).toBe(true);
  expect(await session.end("baru")).toBe(false);
  await session.restore();
  expect(session.isLoggedIn).toBe(false);
  expect(await readSecureText(StorageKey.isLogin)).toBeNull();
});

test("a start on which the phone's store can't be read costs nobody his session, nor what is kept there", async () => {
  for (const level of ["debug", "error"] as const) vi.spyOn(console, level).mockImplementation(() => {});
  await session.begin("lama");
  await writeSecureValue(StorageKey.lastSeen, [1]);
  const busy = async () => {
    throw new Error("busy");
  };
  const reading = vi.spyOn(secureStore, "read").mockImplementation(busy);
  await session.restore();
  await expect(updateSecureValue(StorageKey.lastSeen, () => [])).rejects.toThrow("busy");
  reading.mockRestore();
  await session.restore();
  expect(session.token).toBe("lama");
  expect(await readSecureValue(StorageKey.lastSeen)).toEqual([1]);
});

test("half a session is none, and is cleared away", async () => {
  await writeSecureText(StorageKey.isLogin, "true");
  await writeSecureValue(StorageKey.accessToken, "");
  await session.restore();
  expect(session.isLoggedIn).toBe(false);
  expect(await readSecureText(StorageKey.isLogin)).toBeNull();
});
