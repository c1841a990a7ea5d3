/*
 * Runs the sandbox in a simulated tab, with stubs for the window and session storage and with a
 * fake clock. Each `loadPage` acts as a reload, after which only the contents of `tab` can bring
 * the settings back.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

const tab = new Map<string, string>();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("window", {});
  vi.stubGlobal("sessionStorage", {
    getItem: (key: string) => tab.get(key) ?? null,
    setItem: (key: string, text: string) => tab.set(key, text),
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function loadPage() {
  // Drops the state of all modules. The device is imported after the sandbox, so it is the same
  // new instance that the sandbox has just filled.
  vi.resetModules();
  await import("./sandbox");
  return (await import("./simulatedDevice")).simulatedDevice;
}

test("keeps a tester's settings after a reload, while the clock runs on", async () => {
  await loadPage();
  window.sandbox?.setNow("2024-05-01T10:00:00");
  window.sandbox?.setOnline(false);
  window.sandbox?.setPermission("camera", "denied");
  window.sandbox?.setPermission("contacts", "granted");
  vi.advanceTimersByTime(60_000);

  const simulatedDevice = await loadPage();
  expect(simulatedDevice).toMatchObject({ online: false, permissions: { camera: "denied", contacts: "granted" } });
  // 10:00 in Jakarta is 03:00 UTC, and the minute before the reload is added.
  expect(simulatedDevice.now?.toISOString()).toBe("2024-05-01T03:01:00.000Z");
  vi.advanceTimersByTime(1000);
  expect(simulatedDevice.now?.toISOString()).toBe("2024-05-01T03:01:01.000Z");
  window.sandbox?.setNow("2024-05-01");
  // Midnight in Jakarta is 17:00 UTC on the day before.
  expect(simulatedDevice.now?.toISOString()).toBe("2024-04-30T17:00:00.000Z");
  expect(() => window.sandbox?.setNow("besok")).toThrow(TypeError);
});
