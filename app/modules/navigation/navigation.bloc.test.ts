/*
 * Tests which prompts the navigation bloc finds due, against a sandbox market with a signed-in
 * member. Each test prepares the stored values or the users first, then lets the bloc work them
 * out again through `promptsOf`.
 */
import { beforeEach, expect, test } from "vitest";
import { read } from "@/core/blocs";
import { identifyMembersBy } from "@/core/member";
import { StorageKey, writeSecureText } from "@/core/storage";
import { openMarket, signIn } from "@/marketForTests";
import { noteAccountMadeHere } from "@/modules/profile/accountsMadeHere";
import { signedInMember } from "@/modules/profile/signedInMember";
import { secureStore } from "@/platform/secureStore";
import type { Sandbox } from "../../../sandbox/app";
import { BottomNavigationBloc, BottomNavigationEvent } from "./navigation.bloc";

let sandbox: Sandbox;
beforeEach(async () => {
  // Cleared before the sign-in, so that no due date or notice setting is left over from the test
  // before.
  await secureStore.clear();
  identifyMembersBy(async () => (await signedInMember())?.id ?? null);
  sandbox = await openMarket();
  await signIn("pembeli@velunda.test");
});

async function promptsOf(bloc: BottomNavigationBloc) {
  await bloc.add(BottomNavigationEvent.started());
  // `started` adds this event too, but doesn't wait for it. Adding it here and awaiting it makes
  // sure that `isShowKyc` is settled before the state is read.
  await bloc.add(BottomNavigationEvent.showKycVerification());
  return bloc.state;
}

test("shows the notice about a reset verification, except for accounts that were created on this phone", async () => {
  // The notice is only for members whose verification status is 0.
  for (const user of sandbox.world.users.values()) user.identity = 0;
  expect((await promptsOf(read(BottomNavigationBloc))).isShowKyc).toBe(true);
  noteAccountMadeHere();
  expect((await promptsOf(read(BottomNavigationBloc))).isShowKyc).toBe(false);
});

// A date that can't be read counts as due, an empty one means that no request is planned, and one
// in the far future is not due yet.
test.each([
  ["tomorrow?", "asks", true],
  ["", "doesn't ask", false],
  ["2999-01-01 00:00:00.000000", "doesn't ask", false],
])("with the due date '%s', the app %s for a rating", async (due, _, isShowRated) => {
  await writeSecureText(StorageKey.isShowRated, "true");
  await writeSecureText(StorageKey.expiredRating, due);
  expect(await promptsOf(read(BottomNavigationBloc))).toMatchObject({ isShowRated });
});
