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
 * Whose work it is. What outlives its page, such as an upload, an order on its way, a draft or a message, belongs to the
 * member who has begun it:
 * - it stops when his session ends: `untilSessionEnds`;
 * - after an expiry it waits for him: in the `memberStore`, and in blocs with the lifetime "member";
 * - it is gone once he logs out or somebody else signs in: `memberIsGone`.
 */
export const memberStore = {
  /** Nothing of another member's, and nothing while nobody can tell who asks. */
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
  /** The names of all that is kept, those that begin with the given words. */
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
 * What somebody has done on this phone without needing an account, such as the words that he searched for. Once a
 * session has expired, this waits for its member: a guest neither sees nor changes it.
 */
export const traces = {
  async read(trace: Trace): Promise<unknown> {
    return (await memberIsAwaited()) ? null : readSecureValue(trace);
  },
  async update(trace: Trace, change: (value: unknown) => unknown): Promise<void> {
    if (!(await memberIsAwaited())) await updateSecureValue(trace, change);
  },
};
const traceKeys = [StorageKey.lastSearch, StorageKey.lastSeen] as const;
type Trace = (typeof traceKeys)[number];
const memberIsAwaited = async () => !session.isLoggedIn && (await readSecureValue(StorageKey.memberId)) !== null;

let identify: () => Promise<number | null> = async () => null;

/** The profile introduces itself at start-up; this room knows no members. */
export function identifyMembersBy(question: () => Promise<number | null>) {
  identify = question;
}

/** Whose session it is; null for guests, and while nobody can tell. */
export async function memberId(): Promise<number | null> {
  const id = session.isLoggedIn ? await identify() : null;
  if (id !== null) await recognise(id);
  return id;
}

let known: number | null = null;
let recognition: Promise<void> = Promise.resolve();

/** Called as soon as the profile says who has signed in. Another one than last time finds nothing of his. */
export function recognise(id: number): Promise<void> {
  recognition = recognition.then(async () => {
    if (known === id) return;
    try {
      const last = await readStoredValue(StorageKey.memberId);
      if (typeof last === "number" && last !== id) await (blocsAreWaiting() ? memberIsGone() : forgetMember());
      await writeSecureValue(StorageKey.memberId, id);
      await deleteSecureValue(StorageKey.accountIsClosing);
    } catch (error) {
      // a phone that can't keep his name knows him until the app closes
      logError("recognise", error);
    }
    known = id;
  });
  return recognition;
}

/** For a member whose account may have been closed: he counts as unknown until his profile is read again. */
export function doubtMember() {
  known = null;
}

const farewells = new Set<() => unknown>();

/** For what lies outside the app's own stores, as the cookies of web pages do. */
export function onMemberGone(clear: () => unknown) {
  farewells.add(clear);
}

/** He has logged out, or somebody else has signed in: all that the phone kept for him goes. */
export async function memberIsGone(): Promise<void> {
  known = null;
  discardBlocs("member-gone");
  await forgetMember();
}

/** The part of it that would outlive the app. */
export async function forgetMember(): Promise<void> {
  const names = await memberStore.names();
  await Promise.allSettled([
    ...[StorageKey.memberId, ...traceKeys].map(deleteSecureValue),
    ...names.map(memberStore.remove),
    ...[...farewells].map(async (clear) => clear()),
  ]);
}
