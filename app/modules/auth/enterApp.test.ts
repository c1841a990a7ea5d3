/*
 * Runs enterApp and the session functions against the app's own routes, the simulated device and a
 * fake clock. Each test builds a stack of pages, lets the sign-in run to its end and compares the
 * names of the pages that remain, or the values in the secure store. Since the device is offline,
 * the profile stays unknown, so these tests cover the paths on which enterApp gives up waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { read } from "@/core/blocs";
import { goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { readSecureText, StorageKey, writeSecureText } from "@/core/storage";
import { askToSignIn } from "@/modules/access/askToSignIn";
import { PhoneTopupBloc } from "@/modules/topup/phoneTopup.bloc";
import { secureStore } from "@/platform/secureStore";
import { simulatedDevice } from "@/platform/simulatedDevice";
import { routes } from "@/routes";
import { forgetAccount, signOut } from "@/services/accounts.service";
import { enterApp } from "./enterApp";

// The phone is offline, so the profile can't be loaded.
beforeEach(async () => {
  vi.useFakeTimers();
  simulatedDevice.online = false;
  await secureStore.clear();
  await session.begin("token");
  // Uses the app's real routes, because accountPages selects pages by their location. The pages
  // draw nothing.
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
  simulatedDevice.online = true;
  vi.useRealTimers();
});

async function enter() {
  const entered = enterApp();
  // Outlasts both waits of enterApp: 1000 ms, and 8000 ms more after an expired session, make 9000
  // ms at most.
  await vi.advanceTimersByTimeAsync(10_000);
  await entered;
  return readStack().map(({ name }) => name);
}

test("opens the main screen, unless a page other than the splash page lies below the sign-in page", async () => {
  goToNamedRoute("auth");
  expect(await enter()).toEqual(["navigation"]);

  goToNamedRoute("splash");
  pushNamedRoute("auth");
  expect(await enter()).toEqual(["navigation"]);

  goToNamedRoute("product", { product_id: 7 });
  pushNamedRoute("auth");
  // Both account pages have to close here, not just the top one, before the product page shows
  // again.
  pushNamedRoute("sign-up");
  expect(await enter()).toEqual(["navigation", "product"]);
});

test("opens the main screen instead of an expired session's pages while the new member is unknown", async () => {
  goToNamedRoute("cart");
  askToSignIn({ reason: "", endedSessionOf: 1 });
  expect(await enter()).toEqual(["navigation"]);
  goToNamedRoute("cart");
  // With null, enterApp skips the longer wait, but the cart must stay closed all the same.
  askToSignIn({ reason: "", endedSessionOf: null });
  expect(await enter()).toEqual(["navigation"]);
});

test("keeps a bloc for the member of an expired session, until a guest leaves the sign-in page", async () => {
  goToNamedRoute("auth");
  const last = read(PhoneTopupBloc);
  askToSignIn({ reason: "", endedSessionOf: 1 });
  await session.end();
  expect(read(PhoneTopupBloc)).toBe(last);
  goToNamedRoute("navigation");
  // Lets the work that follows the change of pages finish before the bloc is read again.
  await vi.advanceTimersByTimeAsync(0);
  expect(read(PhoneTopupBloc)).not.toBe(last);
});

test("stays on the page to which the user has gone back during the sign-in", async () => {
  goToNamedRoute("cart");
  const signIn = pushNamedRoute("auth");
  // Isn't awaited yet, so the sign-in page closes while enterApp still waits. Afterwards
  // accountPages is empty, and leaveAccountPages returns without touching the cart.
  const entered = enter();
  signIn.entry.close();
  expect(await entered).toEqual(["navigation", "cart"]);
});

test("schedules the rating prompt 30 days after the sign-in, and keeps a value that is already stored", async () => {
  // Months count from 0, so this is 1 May, and 30 days later is 31 May at the same time of day.
  vi.setSystemTime(new Date(2024, 4, 1, 13, 45, 10, 123));
  await enter();
  expect(await readSecureText(StorageKey.isShowRated)).toBe("true");
  expect(await readSecureText(StorageKey.expiredRating)).toBe("2024-05-31 13:45:10.123000");

  // scheduleRatingPrompt writes only where it reads null, so a second sign-in must leave any
  // stored text alone.
  await writeSecureText(StorageKey.expiredRating, "");
  await enter();
  expect(await readSecureText(StorageKey.expiredRating)).toBe("");
});

test("signs out without internet", async () => {
  const signedOut = signOut();
  await vi.advanceTimersByTimeAsync(0);
  await signedOut;
  expect(session.isLoggedIn).toBe(false);
  for (const key of [StorageKey.isLogin, StorageKey.accessToken, StorageKey.expiredRating])
    expect(await readSecureText(key)).toBeNull();
});

test("deletes all stored values after the account was closed, even those that a logout keeps", async () => {
  const keys = Object.values(StorageKey);
  // Fills every key first, so that a key which forgetAccount misses would still hold a value
  // below.
  for (const key of keys) await writeSecureText(key, "1");
  await forgetAccount();
  expect(session.isLoggedIn).toBe(false);
  for (const key of keys) expect(await readSecureText(key)).toBeNull();
});

test("covers a member's page when the session expires again, even if an earlier sign-in page lies below it", () => {
  goToNamedRoute("cart");
  askToSignIn({ reason: "", endedSessionOf: 1 });
  // right after the sign-in, the member taps on a push message
  pushNamedRoute("address");
  // The address page now covers the first sign-in page, so this call opens a second one. The
  // repeated call finds a sign-in page on top and adds nothing.
  askToSignIn({ reason: "", endedSessionOf: 1 });
  askToSignIn({ reason: "", endedSessionOf: 1 });
  expect(readStack().map(({ name }) => name)).toEqual(["navigation", "cart", "auth", "address", "auth"]);
});
