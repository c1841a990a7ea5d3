/*
 * Runs the message bloc against a test marketplace in which rules make chosen requests fail. The
 * tests await each event and then look at the state, the open discussion or the recorded calls.
 * They cover a lost response, a session that ends before sending, and an expired session that must
 * not look like a refusal.
 */
import { expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { pageBlocForTests } from "@/core/pageBlocForTests";
import { session } from "@/core/session";
import { calls, openMarket, photo, rule, signIn } from "@/marketForTests";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { DiscussionBloc } from "./discussion.bloc";
import { MessageBloc, MessageEvent, refusalIn } from "./message.bloc";

// Vitest hoists this call above the imports, so the blocs already get the mocked snack bar when
// they are loaded.
vi.mock("@/ui/popups/snackBar");

test.each([
  ["the question can't be looked for at first", false],
  ["the session then expires", true],
])("posts a question once if there is no response and %s", async (_, expires) => {
  const { world } = await openMarket();
  await signIn("pembeli@velunda.test");
  const product = [...world.products.values()].find(({ store, stock }) => store?.owner.id === 2 && stock)!;
  const discussion = new DiscussionBloc(product.id);
  // Both values are needed to recognise the question later: the bloc compares the thread with the
  // one known before sending, and the sender with the id in the profile.
  await vi.waitUntil(() => valueIn(discussion.state.discussed) && valueIn(read(ProfileBloc).state.user));
  const path = `/feed/discuss/${product.id}`;
  // The post gets no response, and the request that looks for the question afterwards fails as
  // well. The first attempt therefore ends as "failed" without knowing whether the question was
  // published.
  await rule({ path, times: 1, drop: true, acts: true });
  await rule({ method: "GET", path, times: 1, drop: true });

  // Every use asks for the bloc again through the returned function, so the test holds on to no
  // instance across the new sign-in.
  const bloc = pageBlocForTests(() => new MessageBloc());
  const ask = () => bloc().add(MessageEvent.writeDiscussion({ discussion, message: "Masih ada?", discussId: null }));
  await ask();
  expect(bloc().state.sending?.status).toBe("failed");
  if (expires) {
    await session.end();
    await signIn("pembeli@velunda.test");
    // Until the profile is back, no message can be recognised as the member's own, and the second
    // attempt could post the question again.
    await vi.waitUntil(() => valueIn(read(ProfileBloc).state.user));
  }
  await ask();
  expect(bloc().state.sending?.status).toBe("there");
  // Two attempts but a single post: the second one found the question in the reloaded thread.
  expect(await calls(/POST \/feed\/discuss/)).toBe(1);
});

test("shows a picture in the open discussion even if the session expires before the picture is sent", async () => {
  const { world } = await openMarket();
  await signIn("pembeli@velunda.test");
  const product = [...world.products.values()].find(({ store, stock }) => store?.owner.id === 2 && stock);
  const discussion = pageBlocForTests(() => new DiscussionBloc(product!.id))();
  await discussion.until(({ discussed }) => discussed.status === "there");

  // The discussion was opened in the session that ends here, and the message must still appear in
  // that same bloc.
  await session.end();
  await signIn("pembeli@velunda.test");
  const message = "Ini fotonya, kak";
  await new MessageBloc().add(MessageEvent.writeDiscussion({ discussion, message, discussId: null, image: photo() }));
  const shown = valueIn(discussion.state.discussed)?.discussions.map(({ description }) => description);
  expect(shown).toContain(message);
});

test("doesn't take an expired session for a refusal of the question", async () => {
  const { world } = await openMarket();
  const discussion = new DiscussionBloc([...world.products.keys()][0]!);
  // An error code is what otherwise marks a refusal, so only the check for a needed sign-in can
  // keep this error from being one.
  const body = { success: false, error_code: "ETA-401", message: "Unauthenticated." };
  await rule({ path: "/feed/discuss/*", times: 1, status: 401, body });
  const bloc = new MessageBloc();
  await bloc.add(MessageEvent.writeDiscussion({ discussion, message: "Masih ada?", discussId: null }));
  expect([bloc.state.sending?.status, refusalIn(bloc.state)]).toEqual(["failed", null]);
});
