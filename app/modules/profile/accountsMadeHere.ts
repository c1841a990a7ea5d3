import { logError } from "@/core/log";
import { memberId } from "@/core/member";
import { readSecureValue, StorageKey, updateSecureValue } from "@/core/storage";

/** Who he is may still be on its way when somebody asks. */
let noting: Promise<void> = Promise.resolve();

/** The member who has just come in made his account on this phone. */
export function noteAccountMadeHere() {
  noting = note().catch((error) => logError("noteAccountMadeHere", error));
}

async function note() {
  const id = await memberId();
  if (id !== null) await updateSecureValue(StorageKey.accountsMadeHere, (stored) => [...idsIn(stored), id]);
}

/** Such an account has no past that its member doesn't know. */
export async function isMadeHere(id: number | null): Promise<boolean> {
  await noting;
  return idsIn(await readSecureValue(StorageKey.accountsMadeHere)).includes(id);
}

const idsIn = (stored: unknown): readonly unknown[] => (Array.isArray(stored) ? stored : []);
