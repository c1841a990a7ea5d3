/*
 * Feeds `readRemoteConfig` fixed texts through a mocked `readValue` and compares all four switches
 * at once.
 */
import { expect, test, vi } from "vitest";
import { readValue } from "@/platform/remoteConfig";
import { readRemoteConfig } from "./remoteConfig";

vi.mock("@/platform/remoteConfig");

test("reads a deleted switch as null, and an unreadable switch as undefined", async () => {
  const values: Record<string, string> = { consign_discount: "", giveaway: "{", alert_transaction: '{"show":true}' };
  // `check_version` has no entry, so it reads as "" and `version` becomes null without being
  // decoded.
  vi.mocked(readValue).mockImplementation(async (key) => values[key] ?? "");
  expect(await readRemoteConfig()).toEqual({
    consignDiscount: null,
    giveAway: undefined,
    alertTransaction: { show: true },
    version: null,
  });
});
