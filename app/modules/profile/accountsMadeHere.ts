import { logError } from "@/core/log";
import { memberId } from "@/core/member";
import { readSecureValue, StorageKey, updateSecureValue } from "@/core/storage";

/** `isMadeHere` waits for this promise, because the member's id may still be loading. */
let noting: Promise<void> = Promise.resolve();

/** Remembers that the signed-in member has registered, or completed the account, on this phone. */
export function noteAccountMadeHere() {
  noting = note().catch((error) => logError("noteAccountMadeHere", error));
}

async function note() {
  const id = await memberId();
  if (id !== null) await updateSecureValue(StorageKey.accountsMadeHere, (stored) => [...idsIn(stored), id]);
}

/** True for an account that `noteAccountMadeHere` remembers. It gets no notice that all verifications were reset. */
export async function isMadeHere(id: number | null): Promise<boolean> {
  await noting;
  return idsIn(await readSecureValue(StorageKey.accountsMadeHere)).includes(id);
}

const idsIn = (stored: unknown): readonly unknown[] => (Array.isArray(stored) ? stored : []);
