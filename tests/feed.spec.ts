/*
 * Tests the product list without signing in: filter, sort order, loading of further pages, return
 * from a product, and the section with running bids. Results are checked from two sides, by the
 * text of the cards and by the queries that `market.requests` has recorded. Rules that slow, drop
 * or replace a response are set after the first cards or the section have appeared, so that they
 * hit a later request.
 */
import { expect, type Page, test } from "./journey";

const cards = (page: Page) => page.getByRole("article");
/**
 * Reads the first price in a text: "Rp1.250.000" gives "1.250.000", and without the dots 1250000.
 * A text without a price gives `NaN`, which fails every comparison, so such a card can't slip
 * through a price check.
 */
const priceIn = (text: string) => Number(/Rp([\d.]+)/.exec(text)?.[1]?.replaceAll(".", ""));

/** Scrolls to the end of the list, so that the next page of results is loaded. */
async function scrollToEnd(page: Page) {
  await cards(page).last().scrollIntoViewIfNeeded();
  // The wheel acts on whatever is under the mouse, so the pointer has to be over the list first.
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 20_000);
}

test("lets a guest choose a city and a maximum price in the filter, and reset the filter", async ({ page, market }) => {
  await page.goto("/auth");
  await page.getByRole("button", { name: "Skip" }).click();
  await page.getByRole("button", { name: "Explore" }).click();
  await page.getByRole("button", { name: "Kartu Pokemon" }).click();
  await page.getByRole("button", { name: "Filter" }).click();
  // A locator is looked up again at each use, so this one also serves when the sheet is closed and
  // reopened below.
  const sheet = page.getByRole("dialog");
  await sheet.getByRole("button", { name: "Lihat Semua" }).click();
  await page.getByRole("searchbox", { name: "Cari Lokasi" }).fill("bandung");
  await page.getByRole("checkbox", { name: "Bandung", exact: true }).click();
  await page.getByRole("button", { name: "Simpan" }).click();
  await expect(sheet.getByRole("button", { name: "Bandung", exact: true })).toHaveAttribute("aria-pressed", "true");
  await sheet.getByRole("textbox", { name: "Tertinggi" }).fill("500000");
  await expect(sheet.getByRole("textbox", { name: "Tertinggi" })).toHaveValue("500.000");
  await page.getByRole("button", { name: "Tampilkan Produk" }).click();

  await expect(sheet).toHaveCount(0);
  await expect(cards(page).first()).toContainText("Bandung");
  // This reads the cards once, without retrying, which is why the test waits for a card from the
  // chosen city first.
  const found = await cards(page).allInnerTexts();
  for (const text of found) expect(priceIn(text)).toBeLessThanOrEqual(500_000);
  const [filtered] = (await market.requests("GET", "/feed")).slice(-1);
  // The field shows "500.000", but the query must carry the plain digits.
  expect(filtered?.query).toMatchObject({ region: "32", category_id: "50", max: "500000" });

  // An emptied price field no longer limits the results.
  await page.getByRole("button", { name: "Filter" }).click();
  await sheet.getByRole("textbox", { name: "Tertinggi" }).fill("");
  await page.getByRole("button", { name: "Tampilkan Produk" }).click();
  await expect(sheet).toHaveCount(0);
  // Polls because the request may be recorded after the sheet has closed. Until then, the last
  // query still has the old maximum.
  await expect.poll(async () => (await market.requests("GET", "/feed")).at(-1)?.query.max).toBeUndefined();

  await page.getByRole("button", { name: "Filter" }).click();
  await sheet.getByRole("button", { name: "Reset" }).click();
  await expect(page.getByRole("button", { name: "Semua Kategori" })).toHaveAttribute("aria-pressed", "true");
});

test("rejects a minimum price above the maximum, and offers to reset a filter that matches no product", async ({
  page,
}) => {
  await page.goto("/feeds");
  await page.getByRole("button", { name: "Filter" }).click();
  await page.getByRole("textbox", { name: "Terendah" }).fill("900001");
  await page.getByRole("textbox", { name: "Tertinggi" }).fill("1000");
  await page.getByRole("button", { name: "Tampilkan Produk" }).click();
  await expect(page.getByText("Harga terendah tidak boleh melebihi harga tertinggi.")).toBeVisible();
  // The range from 900001 to 900002 is valid, but so narrow that no product fits.
  await page.getByRole("textbox", { name: "Tertinggi" }).fill("900002");
  await page.getByRole("button", { name: "Tampilkan Produk" }).click();
  await expect(page.getByText("Kurangi filternya atau tekan Reset ya.")).toBeVisible();
  await page.getByRole("button", { name: "Reset" }).click();
  await expect(cards(page).first()).toBeVisible();
});

test("ignores a slow response for the previous sort order", async ({ page, market }) => {
  await page.goto("/feeds");
  await expect(cards(page).first()).toBeVisible();
  const sortBy = async (order: string) => {
    await page.getByRole("button", { name: "Sort" }).click();
    await page.getByRole("radio", { name: order }).click();
    await page.getByRole("button", { name: "Terapkan" }).click();
  };
  // Applies to the first of the two sort requests only, so the response for the second one
  // overtakes it.
  await market.rule({ method: "GET", path: "/feed", times: 1, delay: 1500 });
  await sortBy("Harga Tertinggi");
  await sortBy("Harga Terendah");
  const cheapest = cards(page).first();
  await expect.poll(async () => priceIn(await cheapest.innerText())).toBeLessThan(100_000);
  const text = await cheapest.innerText();
  // Waits longer than the delay of 1500 ms. By now the late response has arrived, and the cheapest
  // card must still be first.
  await page.waitForTimeout(1800);
  await expect(cheapest).toHaveText(text, { useInnerText: true });
});

test("retries a failed request on the next scroll, and keeps the scroll position after a visit to a product", async ({
  page,
  market,
}) => {
  await page.goto("/feeds");
  await expect(cards(page).first()).toBeVisible();
  await market.rule({ method: "GET", path: "/feed", times: 1, drop: true });
  await scrollToEnd(page);
  const pagesAsked = async () => (await market.requests("GET", "/feed")).map(({ query }) => query.page);
  await expect.poll(pagesAsked).toEqual(["1", "2"]);
  await page.waitForTimeout(300);
  // The failed request for page 2 must not be repeated by itself. A short scroll up comes next,
  // since a list that is already at its end doesn't move on a further scroll down.
  expect(await pagesAsked()).toEqual(["1", "2"]);
  await page.mouse.wheel(0, -400);
  await page.mouse.wheel(0, 20_000);
  await expect.poll(pagesAsked).toEqual(["1", "2", "2"]);

  await page.waitForTimeout(500);
  await page.mouse.wheel(0, 3000);
  await page.waitForTimeout(500);
  // the list renders only the cards near the screen: from here on, the test finds a visible card by its name
  const names = await cards(page)
    .getByRole("button")
    .evaluateAll((buttons) =>
      buttons.filter((button) => button.getBoundingClientRect().top > 120).map((button) => button.textContent),
    );
  const product = page.getByRole("button", { name: names[0] }).first();
  const before = await product.boundingBox();
  await product.click();
  await expect(page).toHaveURL(/product_id=/);
  await page.goBack();
  await expect(page).toHaveURL(/feeds$/);
  await expect(product).toBeInViewport();
  // A precision of -1 allows a difference of less than 5 pixels: 412 and 416 are close enough, 412
  // and 418 are not.
  await expect.poll(async () => (await product.boundingBox())?.y).toBeCloseTo(before?.y ?? 0, -1);

  // The product keeps the focus while it is out of view. If the focus moved on to other cards, a screen reader would
  // lose its place with each scroll.
  await page.mouse.wheel(0, 3000);
  await expect(product).not.toBeInViewport();
  // This also requires that the card stays in the document, although the list otherwise drops
  // cards far from the screen.
  await expect(product).toBeFocused();
});

test("reloads “Bisa Di Tikung!” when the bidding on a product ends", async ({ page, market }) => {
  await page.goto("/feeds");
  const section = page.getByRole("region", { name: "Bisa Di Tikung!" });
  await expect(section).toContainText("Highest Bid");
  // Has to be in place before the clock moves, because the end of the bidding triggers the reload.
  // The emptied response then changes what the section shows.
  await market.rule({ method: "GET", path: "/home/snatch", body: { success: true, data: [] } });
  // 60 × 3,600,000 ms are 60 hours, given as a string because the page receives it as an argument.
  const later = new Date(Date.now() + 60 * 3_600_000).toISOString();
  await page.evaluate((now) => window.sandbox?.setNow(now), later);
  await expect(section).toContainText("Telah Berakhir");
});
