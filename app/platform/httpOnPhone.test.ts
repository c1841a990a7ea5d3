/*
 * Runs `send` as on a phone, with the native plugin replaced by one fixed answer that starts with
 * a byte order mark.
 */
import { expect, test, vi } from "vitest";
import { send } from "./http";

// Only `isNative` is forced, so `send` takes the plugin's path.
vi.mock("./runtime", async (original) => ({ ...(await original<object>()), isNative: true }));
vi.mock("@capacitor/core", async (original) => ({
  ...(await original<object>()),
  registerPlugin: () => ({ send: async () => ({ status: 200, headers: { Date: "now" }, text: '\uFEFF{"data":[]}' }) }),
}));

test("removes a byte order mark from the response and writes header names in lower case, as browsers do", async () => {
  const response = await send({ method: "GET", url: "https://api.test/", headers: {} });
  expect(response).toEqual({ status: 200, headers: { date: "now" }, text: '{"data":[]}' });
});
