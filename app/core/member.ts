import { pageStorage } from "@/platform/pageStorage";
import { blocsAreWaiting, discardBlocs } from "./blocs";
import { logError } from "./log";
import { session } from "./session";
import {
  deleteSecureValue,
  readSecureValue,
  readStoredValue,
  StorageKey,
  updateSecureValue,
  writeSecureValue,
} from "./storage";

/**
 * Stores data for one member. Everything that continues after its page is closed, such as an upload, an order being
 * sent, a draft or a message, belongs to the member who began it:
 * - it stops when the member's session ends: `sessionSignal`;
 * - after an expired session, it waits for the same member: in the `memberStore`, and in blocs with the lifetime
 *   "member";
 * - it is deleted when the member logs out or another member signs in: `clearMemberData`.
 */
export const memberStore = {
  /** Returns undefined if the value belongs to another member, or if the current member is unknown. */
  async read(name: string): Promise<unknown> {
    const owner = await memberId();
    const kept = await pageStorage.read(prefix + name);
    return owner !== null && isKept(kept) && kept.owner === owner ? kept.value : undefined;
  },
  async write(name: string, value: unknown): Promise<void> {
    const owner = await memberId();
    if (owner !== null) await pageStorage.write(prefix + name, { owner, value });
  },
  async remove(name: string): Promise<void> {
    await pageStorage.remove(prefix + name);
  },
  /** Returns all names that begin with the given text. Their values may belong to any member. */
  async names(beginning = ""): Promise<readonly string[]> {
    const names = (await pageStorage.names()) ?? [];
    return names.filter((name) => name.startsWith(prefix + beginning)).map((name) => name.slice(prefix.length));
  },
};
const prefix = "member/";

interface Kept {
  readonly owner: number;
  readonly value: unknown;
}
const isKept = (kept: unknown): kept is Kept => typeof kept === "object" && kept !== null && "owner" in kept;

/**
 * Stores data that needs no account, such as the words that the user has searched for. After an expired session, this
 * data waits for its member: a guest can neither see nor change it.
 */
export const recentsStore = {
  async read(key: RecentsKey): Promise<unknown> {
    return (await memberIsAwaited()) ? null : readSecureValue(key);
  },
  async update(key: RecentsKey, change: (value: unknown) => unknown): Promise<void> {
    if (!(await memberIsAwaited())) await updateSecureValue(key, change);
  },
};
const recentsKeys = [StorageKey.lastSearch, StorageKey.lastSeen] as const;
type RecentsKey = (typeof recentsKeys)[number];
const memberIsAwaited = async () => !session.isLoggedIn && (await readSecureValue(StorageKey.memberId)) !== null;

let identify: () => Promise<number | null> = async () => null;

/** Sets how the member's id is found. Called at start-up, because `core` may not import the profile. */
export function identifyMembersBy(question: () => Promise<number | null>) {
  identify = question;
}

/** Returns the id of the signed-in member. Null for guests, and while the profile can't be loaded. */
export async function memberId(): Promise<number | null> {
  const id = session.isLoggedIn ? await identify() : null;
  if (id !== null) await setCurrentMember(id);
  return id;
}

let known: number | null = null;
let recognition: Promise<void> = Promise.resolve();

/**
 * Records who has signed in. Call it as soon as the profile is known. If this is another member than before, everything
 * that was kept for the previous member is deleted.
 */
export function setCurrentMember(id: number): Promise<void> {
  recognition = recognition.then(async () => {
    if (known === id) return;
    try {
      const last = await readStoredValue(StorageKey.memberId);
      if (typeof last === "number" && last !== id)
        await (blocsAreWaiting() ? clearMemberData() : clearStoredMemberData());
      await writeSecureValue(StorageKey.memberId, id);
      await deleteSecureValue(StorageKey.accountIsClosing);
    } catch (error) {
      // if the member's id can't be stored, it is kept only in memory
      logError("setCurrentMember", error);
    }
    known = id;
  });
  return recognition;
}

/** Makes the next `setCurrentMember` record the member again, which also deletes `accountIsClosing`. */
export function resetCurrentMember() {
  known = null;
}

const cleanups = new Set<() => unknown>();

/** Registers a function that deletes a member's data outside the app's own stores, such as the cookies of web pages. */
export function onClearMemberData(clear: () => unknown) {
  cleanups.add(clear);
}

/** Deletes everything that was kept for a member, after they have logged out or another member has signed in. */
export async function clearMemberData(): Promise<void> {
  known = null;
  discardBlocs("member-gone");
  await clearStoredMemberData();
}

/** Deletes the part of the member's data that would survive a restart of the app. */
export async function clearStoredMemberData(): Promise<void> {
  const names = await memberStore.names();
  await Promise.allSettled([
    ...[StorageKey.memberId, ...recentsKeys].map(deleteSecureValue),
    ...names.map(memberStore.remove),
    ...[...cleanups].map(async (clear) => clear()),
  ]);
}
