import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { readSecureText, StorageKey, writeSecureText } from "@/core/storage";
import { secureStore } from "@/platform/secureStore";
import { steering } from "@/platform/steering";
import { routes } from "@/routes";
import { askToSignIn } from "../access/askToSignIn";
import { PhoneTopupBloc } from "../topup/phoneTopup.bloc";
import { forgetAccount, signOut } from "./accounts.service";
import { enterApp } from "./enterApp";

// Nothing answers: no profile, no push address.
beforeEach(async () => {
  vi.useFakeTimers();
  for (const level of ["debug", "error"] as const) vi.spyOn(console, level).mockImplementation(() => {});
  steering.online = false;
  await secureStore.clear();
  await session.begin("token");
  setUpNavigator({
    routes: routeTable(
      routes,
      () => () => null,
      () => null,
    ),
    leaveApp() {},
  });
});
afterEach(() => {
  steering.online = true;
  vi.useRealTimers();
});

async function enter() {
  const entered = enterApp();
  await vi.advanceTimersByTimeAsync(10_000);
  await entered;
  return readStack().map(({ name }) => name);
}

test("whoever signs in comes back to the page that he came from, or begins on the main screen", async () => {
  goToNamedRoute("auth");
  expect(await enter()).toEqual(["navigation"]);

  goToNamedRoute("splash");
  pushNamedRoute("auth");
  expect(await enter()).toEqual(["navigation"]);

  goToNamedRoute("product", { product_id: 7 });
  pushNamedRoute("auth");
  pushNamedRoute("sign-up");
  expect(await enter()).toEqual(["navigation", "product"]);
});

test("what was open when a session ended is not for somebody whom nobody knows", async () => {
  goToNamedRoute("cart");
  askToSignIn({ reason: "", endedSessionOf: 1 });
  expect(await enter()).toEqual(["navigation"]);
  goToNamedRoute("cart");
  askToSignIn({ reason: "", endedSessionOf: null });
  expect(await enter()).toEqual(["navigation"]);
});

test("a session that ends beneath an open sign-in page leaves nothing to a guest either", async () => {
  goToNamedRoute("auth");
  const last = read(PhoneTopupBloc);
  askToSignIn({ reason: "", endedSessionOf: 1 });
  await session.end();
  expect(read(PhoneTopupBloc)).toBe(last);
  goToNamedRoute("navigation");
  await vi.advanceTimersByTimeAsync(0);
  expect(read(PhoneTopupBloc)).not.toBe(last);
});

test("whoever has gone back meanwhile stays where he is", async () => {
  goToNamedRoute("cart");
  const signIn = pushNamedRoute("auth");
  const entered = enter();
  signIn.entry.close();
  expect(await entered).toEqual(["navigation", "cart"]);
});

test("the first sign-in schedules the rating prompt, a later one leaves it alone", async () => {
  vi.setSystemTime(new Date(2024, 4, 1, 13, 45, 10, 123));
  await enter();
  expect(await readSecureText(StorageKey.isShowRated)).toBe("true");
  expect(await readSecureText(StorageKey.expiredRating)).toBe("2024-05-31 13:45:10.123000");

  await writeSecureText(StorageKey.expiredRating, "");
  await enter();
  expect(await readSecureText(StorageKey.expiredRating)).toBe("");
});

test("signing out works without internet", async () => {
  const signedOut = signOut();
  await vi.advanceTimersByTimeAsync(0);
  await signedOut;
  expect(session.isLoggedIn).toBe(false);
  for (const key of [StorageKey.isLogin, StorageKey.accessToken, StorageKey.expiredRating])
    expect(await readSecureText(key)).toBeNull();
});

test("a closed account leaves nothing on the phone", async () => {
  await writeSecureText(StorageKey.lastSearch, "charizard");
  await forgetAccount();
  expect(session.isLoggedIn).toBe(false);
  for (const key of [StorageKey.accessToken, StorageKey.lastSearch]) expect(await readSecureText(key)).toBeNull();
});
