/*
 * Runs openWebView as on a phone and plays the plugin's part by reporting events by hand. The
 * mocked `addListener` keeps the latest listener for each event name, and `report` calls it with
 * the id "7" unless the event brings another. Opening takes several asynchronous steps, so the
 * tests wait for a mock's call before they go on. Calls are cleared before each test, but
 * `runtime` is shared: once a test sets `isIos`, it stays set for the tests after it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { openWebView } from "./webView";

/**
 * Vitest moves vi.mock above the imports, so the objects that its factories use must be created in
 * vi.hoisted.
 */
const phone = vi.hoisted(() => {
  const listeners = new Map<string, (event: object) => void>();
  const browser = {
    addListener: vi.fn(async (name: string, listener: (event: object) => void) => {
      listeners.set(name, listener);
      return { remove: async () => listeners.delete(name) };
    }),
    openWebView: vi.fn(async (_: object) => ({ id: "7" })),
    show: vi.fn(),
    hide: vi.fn(),
    close: vi.fn(),
  };
  const runtime = { isNative: true, isIos: false, isSandbox: false };
  return { browser, runtime, report: (name: string, event: object) => listeners.get(name)?.({ id: "7", ...event }) };
});
vi.mock("@capgo/capacitor-inappbrowser", () => ({
  InAppBrowser: phone.browser,
  BackgroundColor: {},
  InvisibilityMode: {},
}));
vi.mock("./runtime", () => phone.runtime);
const setAccessoryBarVisible = vi.hoisted(() => vi.fn());
vi.mock("@capacitor/keyboard", () => ({ Keyboard: { setAccessoryBarVisible } }));
// On a phone, the kind of connection alone decides whether an address can be opened, so
// canReachInternet needs no mock here.
vi.mock("./connectivity", () => ({ connectionKind: async () => "wifi" }));
vi.mock("./downloads", () => ({}));

const { browser, runtime, report } = phone;
const page = { title: "Pembayaran", onProgress: vi.fn(), onFailure: vi.fn(), onClose: vi.fn(), onVisit: vi.fn() };
/**
 * The element is an empty object because only browsers put a frame into it.
 */
const open = (url = "https://bayar.test/7") => openWebView(Object.create(null), { ...page, url });
beforeEach(() => vi.clearAllMocks());

test("shows a page once most of it has loaded, and hides and closes it when told to", async () => {
  const view = open();
  await vi.waitFor(() => expect(browser.openWebView).toHaveBeenCalled());
  view.setShown(true);
  report("browserPageLoadProgress", { progress: 0.3 });
  expect(page.onProgress).toHaveBeenCalledWith(0.3);
  expect(browser.show).not.toHaveBeenCalled();
  // From 0.5 on, the page counts as readable and the view is shown. The 0.3 before was only passed
  // on as progress.
  report("browserPageLoadProgress", { progress: 0.7 });
  expect(browser.show).toHaveBeenCalledWith({ id: "7" });

  view.setShown(false);
  await vi.waitFor(() => expect(browser.hide).toHaveBeenCalledWith({ id: "7" }));
  view.close();
  await vi.waitFor(() => expect(browser.close).toHaveBeenCalledWith({ id: "7" }));
});

test("closes the view when the user leaves before the page has loaded", async () => {
  const view = open();
  await vi.waitFor(() => expect(browser.addListener).toHaveBeenCalled());
  // The closing waits for the promise of the opening, so the view is closed even if its id is not
  // known yet at this moment.
  view.close();
  await vi.waitFor(() => expect(browser.close).toHaveBeenCalledWith({ id: "7" }));
});

test("shows, hides and closes the page's pop-up windows together with the page", async () => {
  const view = open();
  // Progress is ignored until the plugin has returned the view's id, so the report is repeated
  // until it takes effect. Further reports after that change nothing.
  await vi.waitFor(() => {
    report("browserPageLoadProgress", { progress: 0.7 });
    expect(browser.show).toHaveBeenCalled();
  });
  // The parent's id "7" ties the window to the page. Windows with an unknown parent are ignored.
  report("popupWindowOpened", { id: "8", parentId: "7" });
  expect(browser.show).toHaveBeenCalledWith({ id: "8" });
  view.setShown(false);
  await vi.waitFor(() => expect(browser.hide).toHaveBeenCalledWith({ id: "8" }));
  view.close();
  await vi.waitFor(() => expect(browser.close).toHaveBeenCalledWith({ id: "8" }));
});

test("reports that the user has left when the page closes, but not when another window closes", async () => {
  const view = open();
  await vi.waitFor(() => {
    report("browserPageLoadProgress", { progress: 0.7 });
    expect(browser.show).toHaveBeenCalled();
  });
  report("closeEvent", { id: "8" });
  expect(page.onClose).not.toHaveBeenCalled();
  // Without an id of its own, the event gets "7", the page's id. The view then forgets its id, so
  // close() has nothing left to close in the plugin.
  report("closeEvent", {});
  expect(page.onClose).toHaveBeenCalledOnce();
  view.close();
  // Lets the pending promises run first. Otherwise the next check would pass before close() had
  // done anything.
  await new Promise((done) => setTimeout(done));
  expect(browser.close).not.toHaveBeenCalled();
});

// These addresses fail the test for https at the start of the opening, and the error reaches
// onFailure through the rejected promise.
test.each(["http://bayar.test", "javascript:alert(1)", "file:///data/x", "/index.html", "bayar.test", ""])(
  "does not open %j",
  async (url) => {
    open(url);
    await vi.waitFor(() => expect(page.onFailure).toHaveBeenCalled());
    expect(browser.openWebView).not.toHaveBeenCalled();
  },
);

test("on iOS, even before 17, opens links to other apps, but none that would replace the app's own page", async () => {
  runtime.isIos = true;
  // Makes any use of URL.canParse throw, as in web views that lack it, so the handling of links
  // has to do without it.
  vi.spyOn(URL, "canParse").mockImplementation(() => {
    throw new TypeError("URL.canParse is not a function");
  });
  const assign = vi.fn();
  vi.stubGlobal("location", { href: "capacitor://localhost/", assign });
  open();
  await vi.waitFor(() => expect(browser.openWebView).toHaveBeenCalled());
  for (const url of ["dompet://bayar/7", "javascript:alert(1)", "capacitor://localhost/cart", "//", ""])
    report("customSchemeIntercepted", { url, opened: false });
  expect(assign.mock.calls).toEqual([["dompet://bayar/7"]]);
});

test("on iOS, shows the bar that closes the keyboard until the last web page is closed", async () => {
  runtime.isIos = true;
  // A fresh module counts its open pages from 0, which the expectations below rely on.
  vi.resetModules(); // the other tests leave pages open
  const fresh = await import("./webView");
  const openNext = () => fresh.openWebView(Object.create(null), { ...page, url: "https://bayar.test/7" });
  const isVisible = () => setAccessoryBarVisible.mock.lastCall?.[0].isVisible;
  const first = openNext();
  await vi.waitFor(() => expect(setAccessoryBarVisible).toHaveBeenCalledTimes(1));
  const second = openNext();
  await vi.waitFor(() => expect(setAccessoryBarVisible).toHaveBeenCalledTimes(2));
  // The count goes from 2 to 1, so the bar stays. Closing the first page brings it to 0 and hides
  // the bar. Each step waits for its call, because the keyboard plugin is imported asynchronously.
  second.close();
  await vi.waitFor(() => expect(setAccessoryBarVisible).toHaveBeenCalledTimes(3));
  expect(isVisible()).toBe(true);
  first.close();
  await vi.waitFor(() => expect(isVisible()).toBe(false));
});
