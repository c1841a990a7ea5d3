import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { pageStorage } from "@/platform/pageStorage";
import { secureStore } from "@/platform/secureStore";
import { Bloc } from "./bloc";
import { discardBlocs, read } from "./blocs";
import { identifyMembersBy, memberIsGone, memberStore, onMemberGone, recognise, traces } from "./member";
import { session, untilSessionEnds } from "./session";
import { readSecureValue, StorageKey, writeSecureValue } from "./storage";

vi.mock("@/platform/pageStorage");

let who: number | null = null;
identifyMembersBy(async () => who);
const signIn = async (id: number) => {
  who = id;
  await session.begin(`token-${id}-${Math.random()}`);
};

beforeEach(async () => {
  await Promise.all([secureStore.clear(), pageStorage.clear()]);
});
afterEach(() => memberIsGone());

test("work stops when its session ends, and waits for the same member after an expiry", async () => {
  await signIn(1);
  const work = untilSessionEnds();
  await memberStore.write("draft", "Kartu Naga");
  await session.end();
  expect(work.aborted).toBe(true);
  expect(await memberStore.read("draft")).toBeUndefined();

  await signIn(1);
  expect(untilSessionEnds().aborted).toBe(false);
  expect(await memberStore.read("draft")).toBe("Kartu Naga");
});

class UnsentBloc extends Bloc<never, null> {
  static override readonly lifetime = "member";
  protected readonly handlers = {};
  constructor() {
    super(null);
  }
}

test("who signs in above a live session takes over nothing that is under way in it", async () => {
  await signIn(1);
  const work = untilSessionEnds();
  const unsent = read(UnsentBloc);
  await signIn(2);
  expect(work.aborted).toBe(true);
  expect(untilSessionEnds().aborted).toBe(false);
  expect(read(UnsentBloc)).not.toBe(unsent);
});

test("after an expiry a member's blocs wait for him alone, and what a guest begins after that is his own", async () => {
  await signIn(1);
  await recognise(1);
  const unsent = read(UnsentBloc);
  await session.end();
  await signIn(1);
  await recognise(1);
  expect(read(UnsentBloc)).toBe(unsent);
  await session.end();
  await signIn(2);
  await recognise(2);
  expect(read(UnsentBloc)).not.toBe(unsent);

  await session.end();
  discardBlocs("member-gone"); // somebody has turned away from the sign-in page
  const begunByGuest = read(UnsentBloc);
  await signIn(3);
  await recognise(3);
  expect(read(UnsentBloc)).toBe(begunByGuest);
});

test("somebody else finds nothing of the last member, who finds nothing either when he comes back", async () => {
  const clearCookies = vi.fn();
  onMemberGone(clearCookies);
  await signIn(1);
  await memberStore.write("draft", "Kartu Naga");
  await writeSecureValue(StorageKey.lastSearch, ["naga"]);
  await session.end();

  await signIn(2);
  expect(await memberStore.read("draft")).toBeUndefined();
  expect(await readSecureValue(StorageKey.lastSearch)).toBeNull();
  expect(clearCookies).toHaveBeenCalledOnce();
  await session.end();

  await signIn(1);
  expect(await memberStore.read("draft")).toBeUndefined();
});

test("what a member has searched for waits for him after an ended session, unseen and untouched by guests", async () => {
  const search = (word: string) => traces.update(StorageKey.lastSearch, () => word);
  await search("guest");
  expect(await traces.read(StorageKey.lastSearch)).toBe("guest");
  await signIn(1);
  await recognise(1);
  await search("naga");
  await session.end();
  await search("guest");
  expect(await traces.read(StorageKey.lastSearch)).toBeNull();
  await signIn(1);
  expect(await traces.read(StorageKey.lastSearch)).toBe("naga");
});

test("a phone that can't keep its member's name works for him all the same", async () => {
  vi.spyOn(secureStore, "write").mockImplementationOnce(async () => {
    throw new Error("busy");
  });
  vi.spyOn(console, "error").mockImplementation(() => {});
  who = 1;
  await recognise(1);
  await memberStore.write("draft", "Kartu Naga");
  expect(await memberStore.read("draft")).toBe("Kartu Naga");
});
