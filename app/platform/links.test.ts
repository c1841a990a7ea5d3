/*
 * Plays two page loads of the app against one fake `history`, which keeps its state between them
 * as a browser does across a reload. `loadPage` gives each load fresh module variables, so only
 * that state can tell the second load that the link was followed.
 */
import { beforeEach, expect, test, vi } from "vitest";

const phone = vi.hoisted(() => ({ open: (_: { url: string }) => {} }));
vi.mock("./runtime", () => ({ isNative: true, isIos: true, unsubscribe: () => () => {} }));
vi.mock("./http", () => ({}));
vi.mock("@capacitor/app", () => ({
  App: {
    getLaunchUrl: async () => ({ url: "https://www.test/first" }),
    addListener: async (_: string, listener: typeof phone.open) => {
      phone.open = listener;
    },
  },
}));

const history = { state: null as unknown, replaceState: (state: unknown) => Object.assign(history, { state }) };
vi.stubGlobal("history", history);
const loadPage = () => {
  vi.resetModules();
  return import("./links");
};
beforeEach(() => history.replaceState(null));

test("follows the launch link only once, also after a reload, unless the user opens the link again", async () => {
  const followed = vi.fn();
  const first = await loadPage();
  expect(await first.launchLink()).toBe("https://www.test/first");
  first.onLink(followed);
  await phone.open({ url: "https://www.test/first" });
  expect(followed).not.toHaveBeenCalled();

  const second = await loadPage();
  expect(await second.launchLink()).toBeNull();
  second.onLink(followed);
  // `launched` is null in this load, so the same address no longer counts as the repeated launch
  // link.
  await phone.open({ url: "https://www.test/first" });
  expect(followed).toHaveBeenCalledWith("https://www.test/first");
});
