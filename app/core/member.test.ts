/*
 * Checks what happens to a member's work, drafts, searches and blocs when a session ends and the
 * same member, another one or a guest follows. `signIn` sets who the profile will name and begins
 * a session. The member is recorded by `setCurrentMember`, which the tests call themselves or
 * reach through `memberStore`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { pageStorage } from "@/platform/pageStorage";
import { secureStore } from "@/platform/secureStore";
import { Bloc } from "./bloc";
import { discardBlocs, read } from "./blocs";
import {
  clearMemberData,
  identifyMembersBy,
  memberStore,
  onClearMemberData,
  recentsStore,
  setCurrentMember,
} from "./member";
import { session, sessionSignal } from "./session";
import { readSecureValue, StorageKey, writeSecureValue } from "./storage";

vi.mock("@/platform/pageStorage");

let who: number | null = null;
identifyMembersBy(async () => who);
const signIn = async (id: number) => {
  who = id;
  // The random part gives even a returning member a new token.
  await session.begin(`token-${id}-${Math.random()}`);
};

beforeEach(async () => {
  await Promise.all([secureStore.clear(), pageStorage.clear()]);
});
// Clearing the two stores does not reach what is held in memory, such as the known member and the
// blocs.
afterEach(() => clearMemberData());

test("stops a member's work when the session ends, and keeps the draft until the same member returns", async () => {
  await signIn(1);
  const work = sessionSignal();
  await memberStore.write("draft", "Kartu Naga");
  await session.end();
  expect(work.aborted).toBe(true);
  // Without a session there is no owner to compare with, so the draft is hidden but stays stored.
  expect(await memberStore.read("draft")).toBeUndefined();

  await signIn(1);
  expect(sessionSignal().aborted).toBe(false);
  expect(await memberStore.read("draft")).toBe("Kartu Naga");
});

class UnsentBloc extends Bloc<never, null> {
  static override readonly lifetime = "member";
  protected readonly handlers = {};
  constructor() {
    super(null);
  }
}

test("ends the work and discards the blocs of a member when another member signs in during the session", async () => {
  await signIn(1);
  const work = sessionSignal();
  const unsent = read(UnsentBloc);
  await signIn(2);
  expect(work.aborted).toBe(true);
  expect(sessionSignal().aborted).toBe(false);
  expect(read(UnsentBloc)).not.toBe(unsent);
});

test("keeps unsent work only for the same member, and keeps a guest's work when the guest signs in", async () => {
  await signIn(1);
  await setCurrentMember(1);
  const unsent = read(UnsentBloc);
  await session.end();
  await signIn(1);
  await setCurrentMember(1);
  expect(read(UnsentBloc)).toBe(unsent);
  await session.end();
  await signIn(2);
  // The stored id is still 1, so member 2 counts as another member.
  await setCurrentMember(2);
  expect(read(UnsentBloc)).not.toBe(unsent);

  await session.end();
  discardBlocs("member-gone"); // the guest has left the sign-in page
  const begunByGuest = read(UnsentBloc);
  await signIn(3);
  // The stored id is 2, so member 3 is another member, too. But no bloc is waiting any longer, so
  // only the stored data is deleted and the guest's bloc stays.
  await setCurrentMember(3);
  expect(read(UnsentBloc)).toBe(begunByGuest);
});

test("deletes a member's drafts, searches and cookies when another member signs in", async () => {
  const clearCookies = vi.fn();
  onClearMemberData(clearCookies);
  await signIn(1);
  await memberStore.write("draft", "Kartu Naga");
  await writeSecureValue(StorageKey.lastSearch, ["naga"]);
  await session.end();

  await signIn(2);
  // This read waits for `setCurrentMember(2)` before it looks into the storage, so the deletion
  // has ended before the checks below.
  expect(await memberStore.read("draft")).toBeUndefined();
  expect(await readSecureValue(StorageKey.lastSearch)).toBeNull();
  expect(clearCookies).toHaveBeenCalledOnce();
  await session.end();

  await signIn(1);
  // Even the owner finds nothing now: the draft was deleted, not just hidden.
  expect(await memberStore.read("draft")).toBeUndefined();
});

test("keeps a member's searches through an expired session, and guests can neither see nor change them", async () => {
  const search = (word: string) => recentsStore.update(StorageKey.lastSearch, () => word);
  await search("guest");
  expect(await recentsStore.read(StorageKey.lastSearch)).toBe("guest");
  await signIn(1);
  // Stores the id that marks the searches as waiting for their member once the session has ended.
  await setCurrentMember(1);
  await search("naga");
  await session.end();
  // Has no effect, because a member is awaited. Otherwise "guest" would replace "naga".
  await search("guest");
  expect(await recentsStore.read(StorageKey.lastSearch)).toBeNull();
  await signIn(1);
  expect(await recentsStore.read(StorageKey.lastSearch)).toBe("naga");
});

test("keeps a draft for a member whose id can't be stored on the phone", async () => {
  await signIn(1);
  // Fails only once, for the member's id. `setCurrentMember` logs the error and still remembers
  // member 1 in memory, so the draft gets its owner.
  vi.spyOn(secureStore, "write").mockImplementationOnce(async () => {
    throw new Error("busy");
  });
  await setCurrentMember(1);
  await memberStore.write("draft", "Kartu Naga");
  expect(await memberStore.read("draft")).toBe("Kartu Naga");
});
