import type { Locator } from "@playwright/test";
import { expect, type Page, test } from "./journey";
import { swipe } from "./swipe";

const main = (page: Page, name: string) => page.getByRole("main", { name, exact: true, includeHidden: true });

/** Presses a button and stops the page that this sets in motion halfway, before a busy machine can draw its end. */
const pressHalfway = (button: Locator) =>
  button.evaluate((element: HTMLElement) => {
    const hasStopped = new Promise<void>((done) => {
      const observer = new MutationObserver(() => {
        if (!document.querySelector("main[data-motion]")) return;
        observer.disconnect();
        for (const motion of document.getAnimations()) {
          motion.pause();
          motion.currentTime = 60;
        }
        done();
      });
      observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ["data-motion"] });
    });
    element.click();
    return hasStopped;
  });
/** It stands, and its own arrow has taken the place of the one that was there before its code. */
async function hasArrived(addresses: Locator) {
  await expect(addresses.getByRole("button", { name: "Tambah Alamat Baru" })).toBeVisible();
  await expect(addresses).not.toHaveAttribute("data-motion");
}
const goOn = (page: Page) => page.evaluate(() => document.getAnimations().forEach((motion) => void motion.play()));

test.beforeEach(async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings");
});

test("a page slides over the old one and away as it came, and what moves takes no taps", async ({ page }) => {
  const settings = main(page, "Pengaturan");
  const addresses = main(page, "Alamat");
  await pressHalfway(page.getByRole("button", { name: "Alamat" }));
  const place = await addresses.boundingBox();
  expect(place?.x).toBeGreaterThan(20);
  expect(place?.x).toBeLessThan(340);
  await expect(settings).toBeInViewport({ ratio: 1 });
  await page.touchscreen.tap(5 + (place?.x ?? 0), 90);
  await goOn(page);
  await expect(settings.getByRole("heading", { level: 1 })).toBeHidden();
  await expect(page).toHaveURL(/settings\/address$/);
  await hasArrived(addresses);

  await pressHalfway(page.getByRole("button", { name: "Kembali" }));
  await expect(settings).toBeInViewport({ ratio: 1 });
  await expect(addresses).toBeVisible();
  // "Keamanan" lies there, beneath the page that leaves
  await page.touchscreen.tap(330, 170);
  await goOn(page);
  await expect(addresses).toHaveCount(0);
  await expect(page).toHaveURL(/profile\/settings$/);
});

test("a page that leaves can't be drawn aside once more", async ({ page }) => {
  await page.getByRole("button", { name: "Alamat" }).click();
  const addresses = main(page, "Alamat");
  await hasArrived(addresses);
  await pressHalfway(addresses.getByRole("button", { name: "Kembali" }));
  const place = await addresses.boundingBox();
  await swipe(page, { x: 5 + (place?.x ?? 0), y: 300 }, { x: 200 });
  await goOn(page);
  await expect(addresses).toHaveCount(0);
  await page.getByRole("button", { name: "Keamanan Password" }).tap();
  await expect(page).toHaveURL(/security-landing$/);
});

test("a double tap opens one page, and quick taps on the back arrow all count", async ({ page }) => {
  const row = await page.getByRole("button", { name: "Alamat" }).boundingBox();
  if (!row) throw new Error("there is no such row");
  const tapTwice = async (x: number, y: number) => {
    await page.touchscreen.tap(x, y);
    await page.touchscreen.tap(x, y);
  };
  // "Tambah Alamat Baru" comes to lie there
  await tapTwice(100, row.y + 2);
  await expect(page.getByRole("button", { name: "Tambah Alamat Baru" })).toBeVisible();
  await expect(page).toHaveURL(/settings\/address$/);
  await expect(page.locator("main[data-motion]")).toHaveCount(0);

  await tapTwice(28, 28);
  await page.touchscreen.tap(28, 28);
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
});

test("who taps on where a page has come is heard, however quickly he taps", async ({ page }) => {
  const row = page.getByRole("button", { name: "Alamat" });
  await row.evaluate((element) => element.scrollIntoView({ block: "start" }));
  const { y } = (await row.boundingBox())!;
  // "Tambah Alamat Baru" comes to lie there
  await page.evaluate((clientY) => {
    const tap = { clientX: 100, clientY, detail: 1, pointerType: "touch", bubbles: true, cancelable: true };
    const tapOn = () => document.elementFromPoint(100, clientY)?.dispatchEvent(new PointerEvent("click", tap));
    setInterval(tapOn, 200);
  }, y + 10);
  await expect(page).toHaveURL(/add-address/);
});

test("a sheet that closes in the frame in which it has arrived goes away", async ({ page }) => {
  await page.getByRole("button", { name: "Alamat" }).click();
  const addresses = main(page, "Alamat");
  await expect(addresses).toBeVisible();
  await page.evaluate(() =>
    document.addEventListener("animationend", ({ target }) => {
      if (!(target instanceof HTMLElement && target.matches("[role=dialog]"))) return;
      document.body.dataset.ended = target.dataset.motion;
      setTimeout(() => dispatchEvent(new KeyboardEvent("keydown", { key: "Escape" })));
    }),
  );
  await addresses.getByRole("button", { name: /^Lainnya/ }).click();
  await expect(page.getByRole("dialog")).toHaveCount(1);
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // by its own motion: the timer for what never ends would leave the app without taps for a second
  await expect(page.locator("body")).toHaveAttribute("data-ended", "out");
});
