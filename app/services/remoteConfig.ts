import { debugLog } from "@/core/log";
import { fetchAndActivate, readValue } from "@/platform/remoteConfig";
import { GlobalConfigModel } from "./app.model";

/**
 * Reads the remote switches. A switch that the server has deleted is null. A switch that can't be read is undefined,
 * and its last value remains.
 */
export async function readRemoteConfig() {
  try {
    await fetchAndActivate({ timeoutSeconds: 5, minimumIntervalSeconds: 60 });
  } catch {
    debugLog("not reached", "RemoteConfig");
    return {};
  }
  return {
    consignDiscount: await read("consign_discount", anything),
    giveAway: await read("giveaway", anything),
    alertTransaction: await read("alert_transaction", anything),
    version: await read("check_version", GlobalConfigModel.fromJson),
  };
}

const anything = (json: unknown) => json;

/** Reads one switch. An unreadable value does not affect the others. */
async function read<T>(key: string, decode: (json: unknown) => T): Promise<T | null | undefined> {
  try {
    const text = await readValue(key);
    return text ? decode(JSON.parse(text)) : null;
  } catch (error) {
    debugLog(`${key}: ${error instanceof Error ? error.message : "unreadable"}`, "RemoteConfig");
    return undefined;
  }
}
