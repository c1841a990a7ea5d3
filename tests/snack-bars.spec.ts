import { expect, type Page, test } from "./journey";

const message = (page: Page) => page.getByText("Stok habis.");

/** Tries to add a product to the cart from the product's page. The server refuses this. */
async function failToBuy(page: Page) {
  await page.clock.resume();
  await page.goto("/product?product_id=7");
  await page.getByRole("button", { name: "Keranjang", exact: true }).nth(1).waitFor();
  // Pauses the clock. A snack bar closes with its page only if it is older than a second. On a slow machine, the new
  // snack bar could be older than that when the test closes the page.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await page.getByRole("button", { name: "Keranjang", exact: true }).nth(1).click();
  await expect(message(page)).toBeVisible();
}
async function expectAbove(page: Page, name: string) {
  const foot = await page.getByRole("navigation", { name }).or(page.getByRole("button", { name })).boundingBox();
  await expect
    .poll(async () => {
      const bar = await message(page).boundingBox();
      return foot && bar && bar.y + bar.height <= foot.y;
    })
    .toBe(true);
}

test("shows a snack bar above the bottom buttons, and closes an old snack bar with its page", async ({
  page,
  market,
  signIn,
}) => {
  await market.rule({ method: "POST", path: "/cart", status: 422, body: { success: false, message: "Stok habis." } });
  await page.clock.install();
  await signIn();
  await failToBuy(page);
  await expectAbove(page, "Beli Sekarang");
  await page.getByRole("button", { name: "Kembali" }).click();
  await expectAbove(page, "Menu utama");

  await failToBuy(page);
  await page.clock.runFor(1500);
  await expect(message(page)).toBeVisible();
  await page.getByRole("button", { name: "Kembali" }).click();
  await expect(page.getByRole("navigation", { name: "Menu utama" })).toBeVisible();
  await expect(message(page)).toBeHidden();
});
