import { pageStorage } from "@/platform/pageStorage";
import { secureStore } from "@/platform/secureStore";
import { nowDateTime, parseDateTime } from "./clock";
import { debugLog } from "./log";

/** The keys of all values in the secure store. */
export const StorageKey = {
  isLogin: "is_login",
  accessToken: "access_token",
  memberId: "member_id",
  accountIsClosing: "account_is_closing",
  signOutIsPending: "farewell_is_due",
  wmBuildNumber: "wn_build_number",
  expiredWhatsNew: "expired_whats_new",
  isShowRated: "is_show_rated",
  expiredRating: "expired_rated",
  accountsMadeHere: "accounts_made_here",
  showKycVerification: "show_kyc_verification",
  lastSeen: "last_seen",
  lastSearch: "last_search",
  consignDiscount: "consign_discount",
  awbPopup: "awbPopup",
  nonawbPopup: "nonawbPopup",
} as const;
type Key = (typeof StorageKey)[keyof typeof StorageKey];

/** Returns a value that is stored as JSON, or null if it is missing or can't be read. */
export function readSecureValue(key: Key): Promise<unknown> {
  return readStoredValue(key).catch(() => null);
}
/**
 * Like `readSecureValue`, but throws if the secure store can't be read, so that callers don't overwrite or delete the
 * value.
 */
export async function readStoredValue(key: Key): Promise<unknown> {
  const text = await secureStore.read(key);
  try {
    return JSON.parse(text ?? "null");
  } catch {
    debugLog(`${key} is no JSON`, "storage");
    return null;
  }
}
export function writeSecureValue(key: Key, value: unknown): Promise<void> {
  return secureStore.write(key, JSON.stringify(value));
}

/** Returns a value that is stored as plain text, without JSON. */
export function readSecureText(key: Key): Promise<string | null> {
  return secureStore.read(key).catch(() => null);
}
export function writeSecureText(key: Key, text: string): Promise<void> {
  return secureStore.write(key, text);
}
export function deleteSecureValue(key: Key): Promise<void> {
  return secureStore.remove(key);
}
/** Deletes all values, in the secure store and in `pageStorage`. */
export async function deleteAllValues(): Promise<void> {
  await Promise.all([secureStore.clear(), pageStorage.clear()]);
}

const updates = new Map<Key, Promise<unknown>>();

/**
 * Reads a value, changes it and writes it back. Updates of the same key run one after the other, so that none is lost.
 */
export function updateSecureValue(key: Key, change: (value: unknown) => unknown): Promise<void> {
  const update = (updates.get(key) ?? Promise.resolve())
    .catch(() => {})
    .then(async () => writeSecureValue(key, change(await readStoredValue(key))));
  updates.set(key, update);
  return update;
}

/**
 * Writes a date in the device's own time zone, such as "2024-05-01 13:45:10.123000". The dates that decide whether a
 * prompt is shown are stored in this form.
 */
export function storedDateText(date: Date): string {
  const local = new Date(date.getTime() - date.getTimezoneOffset() * 60_000);
  return local.toISOString().replace("T", " ").replace("Z", "000");
}
/** Reads a date written by `storedDateText`. Returns the current time if the text can't be read. */
export function readStoredDate(text: string): Date {
  try {
    const asUtc = parseDateTime(`${text}Z`);
    return new Date(asUtc.getTime() + asUtc.getTimezoneOffset() * 60_000);
  } catch {
    return nowDateTime();
  }
}
