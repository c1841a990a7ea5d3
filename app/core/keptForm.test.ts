/*
 * Checks that an unsent form is stored, read back, forgotten and locked correctly, depending on
 * who is signed in. `who` plays the profile: changing it switches the member, or makes the member
 * unknown, while the session itself goes on.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { fileFromBlob } from "@/platform/files";
import { FormKeeper, openForm, readKeptForm } from "./keptForm";
import { clearMemberData, identifyMembersBy, memberStore } from "./member";
import { record, text } from "./record";
import { session } from "./session";

vi.mock("@/platform/pageStorage");

let who: number | null = 1;
identifyMembersBy(async () => who);
beforeEach(async () => {
  await clearMemberData();
  who = 1;
  await session.begin("token");
});

const Texts = record("Texts", { reason: text({ or: "" }) });
const form = (reason: string, ...photos: string[]) => ({
  texts: Texts({ reason }),
  photos: [null, ...photos.map((content) => fileFromBlob(new Blob([content]), "foto.jpg"))],
});
const kept = async () => (await readKeptForm("complaint/7", Texts))?.texts.reason;
/**
 * Longer than the 300 ms that `keep` waits, so a write that was still pending would have happened
 * by then.
 */
const pause = () => new Promise((done) => setTimeout(done, 400));

test("keeps a form with its photos, each in its place, until `forget` is called", async () => {
  const keeper = new FormKeeper("complaint/7", form(""));
  keeper.keep(form("Kaki", "kaki"));
  // The photos are written before the texts, so once the texts can be read, the photos are there
  // too.
  await vi.waitUntil(kept);
  const found = await readKeptForm("complaint/7", Texts);
  // An empty place has no blob to store, and `readPhoto` turns whatever is not a blob into null.
  expect(found?.photos[0]).toBeNull();
  expect(await (await found?.photos[1]?.blob())?.text()).toBe("kaki");

  keeper.keep(form("Kakinya patah"));
  await keeper.forget();
  await pause();
  expect(await memberStore.names()).toEqual([]);
});

test("writes nothing after another member has signed in", async () => {
  new FormKeeper("complaint/7", form("")).keep(form("Kakinya patah"));
  // The timer of `keep` is still running, so the write begins only after the member has changed.
  who = 2;
  await pause();
  expect(await memberStore.names()).toEqual([]);
});

test("stores a form with all its photos at the next change after the member is known", async () => {
  who = null;
  const keeper = new FormKeeper("complaint/7", form(""));
  const { photos } = form("", "kaki");
  // Nothing is stored, and the keeper does not take this form as its last stored one. The next
  // call therefore still sees the photos as changed, although they are the same objects, and
  // writes them.
  await keeper.keepNow({ ...form("Kakinya"), photos });
  who = 1;
  await keeper.keepNow({ ...form("Kakinya patah"), photos });
  expect(await kept()).toBe("Kakinya patah");
  expect((await readKeptForm("complaint/7", Texts))?.photos).toHaveLength(2);
});

test("locks a stored form while its member is unknown, unless a second request for the profile works", async () => {
  await new FormKeeper("complaint/7").keepNow(form("Kakinya patah"));
  who = null;
  // The name is found in the storage, but both requests for the member's id return null.
  expect(await openForm("complaint/7", Texts)).toMatchObject({ kept: null, isLocked: true });
  expect(await openForm("complaint/8", Texts)).toMatchObject({ kept: null, isLocked: false });

  // The first request fails and the second returns 1, so the form is unlocked and read.
  identifyMembersBy(vi.fn(async () => 1 as number | null).mockResolvedValueOnce(null));
  expect(await openForm("complaint/7", Texts)).toMatchObject({ kept: form("Kakinya patah"), isLocked: false });
});
