import { expect, test, vi } from "vitest";
import { readValue } from "@/platform/remoteConfig";
import { readRemoteConfig } from "./remoteConfig";

vi.mock("@/core/log");
vi.mock("@/platform/remoteConfig");

test("a switch that the server has deleted is off; one that can't be read stays as it was", async () => {
  const values: Record<string, string> = { consign_discount: "", giveaway: "{", alert_transaction: '{"show":true}' };
  vi.mocked(readValue).mockImplementation(async (key) => values[key] ?? "");
  expect(await readRemoteConfig()).toEqual({
    consignDiscount: null,
    giveAway: undefined,
    alertTransaction: { show: true },
    version: null,
  });
});
