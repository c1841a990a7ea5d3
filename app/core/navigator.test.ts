/*
 * Drives the navigator through its exported functions, with the app's real routes, and reads the
 * outcome from the stack's names, locations and entries. The stack is module state that outlives a
 * test, so `beforeEach` replaces it with the "splash" route before each one. Nothing is rendered:
 * a page's content function is called at most to see which element it returns.
 */
import { beforeEach, expect, test, vi } from "vitest";
import "@/routes";
import { routes } from "@/routes";
import {
  goBack,
  goToLocation,
  goToNamedRoute,
  leaveSignal,
  pushNamedRoute,
  pushSheet,
  readStack,
  relocatePage,
  setUpNavigator,
} from "./navigator";
import { routeTable } from "./route";

const leaveApp = vi.fn();
/**
 * Stands for the error page. Tests recognise it by the `type` of the element that `content()`
 * returns, so it needs no output of its own.
 */
const Unreadable = () => null;
const names = () => readStack().map(({ name }) => name);
const content = () => null;

beforeEach(() => {
  setUpNavigator({ routes: routeTable(routes, () => () => null, Unreadable), leaveApp });
  goToNamedRoute("splash");
  // The mock is shared by all tests, and calls left from an earlier one would spoil
  // `toHaveBeenCalledOnce`.
  leaveApp.mockClear();
});

test("opens a page with its ancestors beneath it", () => {
  goToNamedRoute("add-address");
  expect(names()).toEqual(["navigation", "profile", "settings", "address", "add-address"]);
  expect(readStack().at(-1)?.place.location).toBe("/profile/settings/address/add-address");
  goBack();
  expect(names().at(-1)).toBe("address");
});

test("reuses the open main screen beneath a new page, and when the main screen is opened again", () => {
  pushNamedRoute("navigation");
  expect(names()).toEqual(["navigation"]);
  const [main] = readStack();
  pushNamedRoute("profile");
  goToNamedRoute("cart");
  // `toBe` compares identity: an equal but new entry would mean that the main screen had lost its
  // tabs and scroll positions.
  expect(readStack()[0]).toBe(main);
  pushNamedRoute("navigation");
  expect(readStack()).toEqual([main]);
});

test("closes only the page whose close was called, and passes its result to the opener", async () => {
  goToNamedRoute("navigation");
  const camera = pushNamedRoute<string>("camera-view");
  pushNamedRoute("cart");
  camera.entry.close("foto.jpg");
  // The entry has already left the stack, so this call returns early and the first result stands.
  camera.entry.close("lain.jpg");
  expect(names()).toEqual(["navigation", "cart"]);
  expect(await camera).toBe("foto.jpg");
  expect(camera.entry.isOpen).toBe(false);
});

test("resolves with undefined when an opened page is removed from the stack", async () => {
  goToNamedRoute("navigation");
  const opened = pushNamedRoute("camera-view");
  goToNamedRoute("auth");
  // `removed` settles the promise without a value; otherwise this `await` would never end.
  expect(await opened).toBeUndefined();
});

test("counts a layer as covered by a page but not by a sheet, and tells a page when it is uncovered", () => {
  goToNamedRoute("navigation");
  const main = readStack()[0]!;
  const uncovered = vi.fn();
  main.onUncover(uncovered);
  const sheet = pushSheet("modal-bottom-sheet", content);
  expect(main.isCovered).toBe(false);
  const page = pushNamedRoute("add-address");
  // The topmost page has index 2, so the layers at 0 and 1 are covered and the page itself is not.
  expect([main.isCovered, sheet.entry.isCovered, page.entry.isCovered]).toEqual([true, true, false]);
  page.entry.close();
  // One call, not two: the sheet never covered the main screen, so only closing the page uncovers
  // it.
  expect([main.isCovered, uncovered.mock.calls.length]).toEqual([false, 1]);
});

test("lets a page handle the back key itself, and leaves the app from the last page", () => {
  goToNamedRoute("navigation");
  const { entry } = pushNamedRoute("cart");
  const stop = entry.onBack(() => true);
  goBack();
  expect(names()).toEqual(["navigation", "cart"]);
  stop();
  // With the handler gone, the first call closes the cart. The second finds a single layer, which
  // stays on the stack while `leaveApp` is called.
  goBack();
  goBack();
  expect(names()).toEqual(["navigation"]);
  expect(leaveApp).toHaveBeenCalledOnce();
});

test("keeps special characters of parameters in a page's address, also when the address is opened again", () => {
  pushNamedRoute("web-app", { title: "Terms & Conditions", path: "terms", tag: "#tikung" });
  const { location } = readStack().at(-1)!.place;
  expect(new URLSearchParams(location.split("?")[1]).get("tag")).toBe("#tikung");
  // The app wrote this address itself. Read as a link, it would lose its title.
  goToLocation(location, { isLink: false });
  expect(readStack().at(-1)?.place.location).toBe(location);
});

test.each([
  ["/product?product_id=12&x=1", ["navigation", "product"], "/product?product_id=12"],
  ["/transaction/center-complaint", ["navigation", "center-complaint"], "/transaction/center-complaint"],
  ["/auth/signup/", ["auth", "sign-up"], "/auth/signup"],
])("opens the link %s with the pages %j", (location, stack, shown) => {
  goToLocation(location);
  expect(names()).toEqual(stack);
  expect(readStack().at(-1)?.place.location).toBe(shown);
});

test("ignores a link's parameters that only the app may set, such as a page's title or where to pay", () => {
  goToLocation("/webapp?title=Hubungi+0812&path=faq");
  expect(readStack().at(-1)?.place.location).toBe("/webapp?path=faq");
  for (const link of [
    "/payment-webview/?link=https://jahat.test",
    "/payment-success-charge?transaction_id=7&is_paid=true",
  ]) {
    goToLocation(link);
    expect(readStack().at(-1)?.place.content()).toMatchObject({ type: Unreadable });
  }
});

// Each address fails differently: trailing letters in a number, a missing parameter, the text
// "null", an empty value, and a path without a route, which `goToLocation` passes on as if it were
// a name.
test.each([
  "/product?product_id=12abc",
  "/product",
  "/transaction?transaction_id=1&is_purchase=null",
  "/profile/settings/address/add-address?address_id=",
  "/tidak/ada",
])("shows the error page for the unreadable link %s", (location) => {
  goToLocation(location);
  const { content } = readStack().at(-1)!.place;
  expect(content()).toMatchObject({ type: Unreadable });
});

test("adds a chosen variant to the page's address, without replacing the page", () => {
  const { entry } = pushNamedRoute("product", { product_id: 7 });
  // Taken beforehand, because `change` puts a new place object into the entry. The same function
  // afterwards shows that only the address was exchanged.
  const { content: screen } = entry.place;
  relocatePage(entry, "product", { product_id: 7, product_variant_id: 12 });
  expect(entry.place).toMatchObject({ location: "/product?product_id=7&product_variant_id=12", content: screen });
});

test("ends what a tap has begun when its sheet is closed or its page is covered, but not when a sheet opens", () => {
  pushNamedRoute("cart");
  // The signal belongs to the layer on top at the moment of the call, so it must be requested
  // before the sheet opens.
  const onPage = leaveSignal();
  const sheet = pushSheet("modal-bottom-sheet", content);
  const onSheet = leaveSignal();
  expect([onPage.aborted, onSheet.aborted]).toEqual([false, false]);
  sheet.entry.close();
  expect([onPage.aborted, onSheet.aborted]).toEqual([false, true]);
  pushNamedRoute("profile");
  expect(onPage.aborted).toBe(true);
});
