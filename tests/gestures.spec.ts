/*
 * Checks touch gestures on the demo pages under `/kit` and on the cart: swiping between tabs,
 * pulling to reload, replying, and closing sheets, pages and pictures. Several tests make a short
 * movement that must do nothing and then a longer one that must work, so they fix a range for the
 * threshold. Simple gestures go through `swipe`, often from a point that `middleOf` has measured.
 * Gestures with several fingers are sent through a Chrome DevTools session, and one test
 * dispatches its own touch events inside the page.
 */
import { expect, type Page, test } from "./journey";
import { swipe } from "./swipe";

// Tests that need another page navigate again from here.
test.beforeEach(({ page }) => page.goto("/kit?group=bars"));

/**
 * Returns the centre of an element in screen coordinates: a box at x 20 with a width of 200 gives
 * 120. The point is valid only until the page scrolls or the element moves. An element without a
 * box stops the test here, instead of letting a gesture start somewhere else.
 */
async function middleOf(page: Page, text: string) {
  const target = page.getByText(text);
  await target.evaluate((element) => element.scrollIntoView({ block: "center" }));
  const box = await target.boundingBox();
  if (!box) throw new Error(`"${text}" is not on the screen`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

test("switches to the next tab on a swipe, and back on a tap", async ({ page }) => {
  const tab = (name: string) => page.getByRole("tab", { name }).first();
  await swipe(page, await middleOf(page, "Tarik ke bawah"), { x: -200 });
  await expect(tab("Produk")).toHaveAttribute("aria-selected", "true");
  await expect(page.getByRole("tabpanel", { name: "Produk" }).first()).toBeInViewport({ ratio: 0.9 });
  await tab("Home").tap();
  await expect(page.getByRole("tabpanel", { name: "Home" })).toBeInViewport({ ratio: 0.9 });
});

test("stays on the last tapped tab, even if the pages were still moving to another tab", async ({ page }) => {
  const tabs = page.getByRole("tablist").filter({ hasText: "Home" }).first();
  // Runs inside the page, so that the second click comes one frame after the first, while the
  // pages are still moving. Separate Playwright calls would be too slow to ensure that. The wheel
  // event at the end imitates a user who touches the moving pages.
  await tabs.evaluate(async (list) => {
    const [home, products] = list.querySelectorAll("button");
    products?.click();
    await new Promise(requestAnimationFrame);
    home?.click();
    await new Promise(requestAnimationFrame);
    document.querySelector("[aria-label=Home]")?.dispatchEvent(new Event("wheel", { bubbles: true }));
  });
  await page.waitForTimeout(1000); // longer than the pages move
  await expect(tabs.getByRole("tab", { name: "Home" })).toHaveAttribute("aria-selected", "true");
});

test("reloads a page only when it is pulled down far enough", async ({ page }) => {
  const reload = page.getByRole("tabpanel", { name: "Home" }).getByRole("status");
  const top = await middleOf(page, "Tarik ke bawah");
  await swipe(page, top, { y: 60 });
  // `isVisible` answers at once. An expectation that waits for the status to be hidden would also
  // pass after a reload that had started and ended.
  expect(await reload.isVisible()).toBe(false);
  await swipe(page, top, { y: 180 });
  await expect(reload).toBeVisible();
  await expect(reload).toBeHidden();
});

test("tells a pull from a tap by the movements that iPhones report", async ({ page }) => {
  // `dispatchEvent` returns false when a listener has cancelled the event. A cancelled `touchmove`
  // therefore means that the page has taken the movement as a pull. An event that isn't cancelable
  // always gives "tap", so for such a call the result says nothing.
  const pull = (distance: number, cancelable = true) =>
    page.getByText("Tarik ke bawah").evaluate(
      (target, [down, cancelable]) => {
        // iPhones may use the same `Touch` again for the next event
        const finger = new Touch({ identifier: 1, target, clientX: 180 });
        const touch = (type: string, clientY: number) => {
          // Without `configurable`, the second change of the position would throw an error.
          Object.defineProperty(finger, "clientY", { value: clientY, configurable: true });
          return target.dispatchEvent(new TouchEvent(type, { touches: [finger], bubbles: true, cancelable }));
        };
        touch("touchstart", 300);
        const isTap = touch("touchmove", 300 + down);
        touch("touchend", 300 + down);
        return isTap ? "tap" : "pull";
      },
      [distance, cancelable] as const,
    );
  // From 300 the finger moves to 306, which is still a tap, and then to 320, which is a pull.
  expect([await pull(6), await pull(20)]).toEqual(["tap", "pull"]);
  // after a quick movement, the system stretches the page, and its events can't be cancelled any more
  await pull(180, false);
  await expect(page.getByRole("tabpanel", { name: "Home" }).getByRole("status")).toBeVisible();
});

test("replies to a message on a sideways swipe, not on a tap with one or two fingers", async ({ page }) => {
  await page.goto("/kit?group=gestures");
  const message = await middleOf(page, "Geser untuk membalas");
  await page.touchscreen.tap(message.x, message.y);
  const touches = await page.context().newCDPSession(page);
  // The fingers are 60 pixels apart, as far as the swipe below that does reply. Code that mixed up
  // the two fingers would see a swipe here.
  const touchPoints = [message, { ...message, x: message.x + 60 }].map((point, id) => ({ ...point, id }));
  await touches.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints });
  await touches.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  await swipe(page, message, { x: 15 });
  expect(await page.getByText("Balas pesan ini").isVisible()).toBe(false);
  await swipe(page, message, { x: 60 });
  await expect(page.getByText("Balas pesan ini")).toBeVisible();
});

test("closes a sheet that is dragged down, but not when a second finger taps its content", async ({ page }) => {
  await page.goto("/kit?group=popups");
  await page.getByRole("button", { name: "Lainnya" }).tap();
  const sheet = page.getByRole("dialog", { name: "Lainnya" });
  // Waits for the opening movement to end, because the positions measured next would otherwise be
  // out of date.
  await expect(sheet).not.toHaveAttribute("data-motion");
  const entry = await middleOf(page, "Hapus Alamat");
  const header = await sheet.locator("[data-sheet-head]").boundingBox();
  const handle = { x: entry.x, y: (header?.y ?? 0) + 5 };
  const touches = await page.context().newCDPSession(page);
  const touchPoints = [handle, entry].map((point, id) => ({ ...point, id }));
  await touches.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints });
  // The first finger is dropped from the list and the one on the entry remains, until the empty
  // list lifts it too. The distance between them must not be taken for a drag.
  await touches.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: touchPoints.slice(1) });
  await touches.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  await swipe(page, handle, { y: 30 });
  await expect(sheet).toBeInViewport({ ratio: 1 });
  await swipe(page, handle, { y: 100 });
  await expect(sheet).toBeHidden();
});

test("keeps a page from moving sideways, even if its content is too wide", async ({ page }) => {
  await page.goto("/kit?group=buttons");
  const buttons = await page.getByRole("region", { name: "buttons" }).elementHandle();
  // Twice the available width makes the content overflow, so there is something that could move
  // sideways.
  await buttons?.evaluate((element) => element.style.setProperty("width", "200%"));
  await swipe(page, { x: 300, y: 400 }, { x: -200 });
  expect(await buttons?.boundingBox()).toMatchObject({ x: 0 });
});

test("closes a page on a long swipe from its left edge", async ({ page }) => {
  await page.goto("/cart");
  const cart = page.getByRole("main", { name: "Keranjang" });
  // Starts 5 pixels from the left edge. A swipe of 60 pixels must leave the whole page in place,
  // and one of 250 must close it.
  await swipe(page, { x: 5, y: 300 }, { x: 60 });
  await expect(cart).toBeInViewport({ ratio: 1 });
  await swipe(page, { x: 5, y: 300 }, { x: 250 });
  await expect(cart).toBeHidden();
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
});

test("closes a picture on a swipe even if its animation never ends", async ({ page }) => {
  await page.goto("/kit?group=pictures");
  await page.getByRole("button", { name: "Lihat gambar 1" }).click();
  await expect(page.getByRole("dialog", { name: "Foto" })).not.toHaveAttribute("data-motion");
  await page.evaluate(() => {
    const { animate } = Element.prototype;
    // Each animation started from now on is paused at once, so code that waits for its end would
    // wait forever. This is set up after the picture has opened, or the opening would get stuck.
    // It is a normal function because `this` must be the animated element.
    Element.prototype.animate = function (...motion) {
      const stopped = animate.apply(this, motion);
      stopped.pause();
      return stopped;
    };
  });
  await swipe(page, { x: 180, y: 200 }, { y: 300 });
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

// Each inner list is one step after the swipe, with the x position of every finger. The first case
// adds a finger at 200 while the other stays at 60; the second moves the single finger back to 5
// and then to 0.
for (const [what, rest] of [
  ["a second finger touches the screen", [[60, 200]]],
  ["the finger returns to the edge", [[5], [0]]],
] as const) {
  test(`returns a half-swiped page to its place, and accepts taps again, even if ${what}`, async ({ page }) => {
    await page.goto("/cart");
    const touches = await page.context().newCDPSession(page);
    // The order of the positions gives each finger its id, so the first one stays the same finger
    // from step to step. Without positions the list is empty, which lifts all fingers.
    const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...fingers: readonly number[]) =>
      touches.send("Input.dispatchTouchEvent", { type, touchPoints: fingers.map((x, id) => ({ x, y: 300, id })) });
    await touch("touchStart", 5);
    for (const x of [15, 40, 60]) await touch("touchMove", x);
    // A step with more than one finger means that a finger was added, which is a new touch and not
    // a movement.
    for (const fingers of rest) await touch(fingers.length > 1 ? "touchStart" : "touchMove", ...fingers);
    await touch("touchEnd");
    await expect(page.locator("main[data-motion]")).toHaveCount(0);
    // The tap proves more than the missing attribute does: a page that still ignored touches would
    // stay open, and the main menu wouldn't appear.
    await page.getByRole("main", { name: "Keranjang" }).getByRole("button", { name: "Kembali" }).tap();
    await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
  });
}
