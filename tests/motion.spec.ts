/*
 * Checks what taps, swipes and keys do while pages and sheets are moving. `pressHalfway` freezes a
 * transition shortly after its start, the journey then acts on the still picture, and `goOn` lets
 * the motion finish. Each journey begins signed in on the settings page. The name of this file
 * matters: the fixture `patience` leaves it out, so that actions don't wait for pages to stand
 * still.
 */
import type { Locator } from "@playwright/test";
import { expect, type Page, test } from "./journey";
import { swipe } from "./swipe";

/**
 * Includes hidden pages, so that a page can still be found when a transition hides it from
 * assistive technology.
 */
const main = (page: Page, name: string) => page.getByRole("main", { name, exact: true, includeHidden: true });

/** Presses a button, and pauses the moving page 60 ms into its motion, before a slow machine can draw the end. */
const pressHalfway = (button: Locator) =>
  button.evaluate((element: HTMLElement) => {
    // The observer has to be in place before the click below, or it could miss the start of the
    // motion.
    const hasStopped = new Promise<void>((done) => {
      const observer = new MutationObserver(() => {
        // Other changes of the document call the observer too, so it waits for one after which a
        // page is marked as moving.
        if (!document.querySelector("main[data-motion]")) return;
        observer.disconnect();
        for (const motion of document.getAnimations()) {
          motion.pause();
          // Puts every animation at the same point in time, however late the observer was called.
          motion.currentTime = 60;
        }
        done();
      });
      // Watches new elements as well as the attribute, because a page can be inserted with the
      // mark or receive it later.
      observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ["data-motion"] });
    });
    // Clicks inside the browser, so that no round trip to the test runner lies between the click
    // and the pause.
    element.click();
    return hasStopped;
  });
/**
 * Waits until the address page has loaded and stopped moving. Until then, a placeholder with a back arrow may be shown.
 */
async function hasArrived(addresses: Locator) {
  await expect(addresses.getByRole("button", { name: "Tambah Alamat Baru" })).toBeVisible();
  await expect(addresses).not.toHaveAttribute("data-motion");
}
/**
 * Continues from the point where the animations were paused, so the rest of the transition still
 * runs.
 */
const goOn = (page: Page) => page.evaluate(() => document.getAnimations().forEach((motion) => void motion.play()));

// `signIn` only prepares a script that runs when a page loads, so it has to come before `goto`.
test.beforeEach(async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings");
});

test("slides a page in and out above the previous page, and lets no taps through", async ({ page }) => {
  const settings = main(page, "Pengaturan");
  const addresses = main(page, "Alamat");
  await pressHalfway(page.getByRole("button", { name: "Alamat" }));
  const place = await addresses.boundingBox();
  // The limits prove that the page was really caught on its way: at 0 it would have arrived
  // already.
  expect(place?.x).toBeGreaterThan(20);
  expect(place?.x).toBeLessThan(340);
  await expect(settings).toBeInViewport({ ratio: 1 });
  // Taps just inside the left edge of the moving page. The address page has to open all the same,
  // so the tap must have had no effect.
  await page.touchscreen.tap(5 + (place?.x ?? 0), 90);
  await goOn(page);
  await expect(settings.getByRole("heading", { level: 1 })).toBeHidden();
  await expect(page).toHaveURL(/settings\/address$/);
  await hasArrived(addresses);

  await pressHalfway(page.getByRole("button", { name: "Kembali" }));
  await expect(settings).toBeInViewport({ ratio: 1 });
  await expect(addresses).toBeVisible();
  // the button "Alamat" is at this place, below the closing page
  await page.touchscreen.tap(330, 170);
  await goOn(page);
  await expect(addresses).toHaveCount(0);
  await expect(page).toHaveURL(/profile\/settings$/);
});

test("ignores a swipe on a page that is already closing", async ({ page }) => {
  await page.getByRole("button", { name: "Alamat" }).click();
  const addresses = main(page, "Alamat");
  await hasArrived(addresses);
  await pressHalfway(addresses.getByRole("button", { name: "Kembali" }));
  const place = await addresses.boundingBox();
  // Starts 5 pixels inside the left edge of the closing page. If the swipe counted as another step
  // back, the settings page would be left as well.
  await swipe(page, { x: 5 + (place?.x ?? 0), y: 300 }, { x: 200 });
  await goOn(page);
  await expect(addresses).toHaveCount(0);
  await page.getByRole("button", { name: "Keamanan Password" }).tap();
  await expect(page).toHaveURL(/security-landing$/);
});

test("opens one page for a double tap, and counts every quick tap on the back arrow", async ({ page }) => {
  // The place is measured beforehand, because the second tap comes when the row may already be
  // covered. `touchscreen.tap` takes bare coordinates and doesn't look for an element.
  const row = await page.getByRole("button", { name: "Alamat" }).boundingBox();
  if (!row) throw new Error("there is no such row");
  const tapTwice = async (x: number, y: number) => {
    await page.touchscreen.tap(x, y);
    await page.touchscreen.tap(x, y);
  };
  // after the tap, the first address appears at this place
  await tapTwice(100, row.y + 2);
  await expect(page.getByRole("button", { name: "Tambah Alamat Baru" })).toBeVisible();
  await expect(page).toHaveURL(/settings\/address$/);
  // The next taps are meant for a page at rest, so the opening has to be over.
  await expect(page.locator("main[data-motion]")).toHaveCount(0);

  // Taps three times in all without waiting for the pages in between. A tap that got lost during a
  // transition could leave the test short of the main menu.
  await tapTwice(28, 28);
  await page.touchscreen.tap(28, 28);
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
});

test("accepts taps on a page that has just opened, even if the user taps without a pause", async ({ page }) => {
  const row = page.getByRole("button", { name: "Alamat" });
  // Moves the row towards the top of the screen, to where the button of the next page will appear.
  await row.evaluate((element) => element.scrollIntoView({ block: "start" }));
  const { y } = (await row.boundingBox())!;
  // after the tap, "Tambah Alamat Baru" appears at this place
  await page.evaluate((clientY) => {
    const tap = { clientX: 100, clientY, detail: 1, pointerType: "touch", bubbles: true, cancelable: true };
    // Looks up the element at this point anew for each tap. The first tap hits the row, and later
    // ones hit whatever the opened page shows there.
    const tapOn = () => document.elementFromPoint(100, clientY)?.dispatchEvent(new PointerEvent("click", tap));
    // The taps go on regardless of any motion, so the address form opens only if the new page
    // accepts one of them.
    setInterval(tapOn, 200);
  }, y + 10);
  await expect(page).toHaveURL(/add-address/);
});

test("closes a sheet even in the frame in which its opening animation ends", async ({ page }) => {
  await page.getByRole("button", { name: "Alamat" }).click();
  const addresses = main(page, "Alamat");
  await expect(addresses).toBeVisible();
  await page.evaluate(() =>
    document.addEventListener("animationend", ({ target }) => {
      // The event bubbles up from all animated elements, but only the sheet itself matters here.
      if (!(target instanceof HTMLElement && target.matches("[role=dialog]"))) return;
      // Each end overwrites the one before, so the last value tells which animation ended the
      // sheet.
      document.body.dataset.ended = target.dataset.motion;
      // The timeout lets the other handlers of this event finish first. Escape then arrives right
      // after the opening has ended.
      setTimeout(() => dispatchEvent(new KeyboardEvent("keydown", { key: "Escape" })));
    }),
  );
  await addresses.getByRole("button", { name: /^Lainnya/ }).click();
  // The sheet has to be seen open first, or the count of 0 below would also hold before it opens.
  await expect(page.getByRole("dialog")).toHaveCount(1);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // the closing animation has to end the sheet, not the timer for animations that never end
  await expect(page.locator("body")).toHaveAttribute("data-ended", "out");
});
