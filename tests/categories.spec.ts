/*
 * Drives the product lists of sub-categories, locations and brands in a browser, including
 * filters, sorting, reload, refresh and going back. The tests act on visible roles and labels,
 * then judge the result by the product cards or by the requests that market has recorded. A rule
 * that delays or drops a response is set just before the request it should hit, so its place among
 * the steps matters. Lists load after a click has returned, so the tests wait with retrying
 * assertions or expect.poll before they rely on the cards.
 */
import { expect, type Market, type Page, test } from "./journey";
import { swipe } from "./swipe";

const cards = (page: Page) => page.getByRole("article");
/**
 * Reads the current price of each product on the page: the first price on the card. The price before a discount comes
 * second.
 */
async function prices(page: Page) {
  // allInnerTexts takes the cards as they are now, without waiting. During loading this gives an
  // empty array, so callers poll.
  const texts = await cards(page).allInnerTexts();
  // "Rp1.250.000" is captured as "1.250.000" and becomes 1250000. A card without a price gives
  // NaN, which fails every comparison.
  return texts.map((text) => Number(/Rp([\d.]+)/.exec(text)?.[1]?.replaceAll(".", "")));
}
/** The requests for product lists. The home page also requests products, but with other page sizes. */
const searches = async (market: Market) =>
  (await market.requests("GET", "/feed")).map(({ query }) => query).filter(({ paginate }) => paginate === "20");
const heading = (page: Page, name: string) => page.getByRole("heading", { level: 1, name });

test("shows late sub-categories under their own category, and keeps the scroll position on going back", async ({
  page,
  market,
}) => {
  // One response is held for 600 ms, so that it can arrive after the second category has been
  // opened.
  await market.rule({ method: "GET", path: "/ref_product_category/sub/3", times: 1, delay: 600 });
  await page.goto("/see-all-category");
  const parent = (name: string) => page.getByRole("region", { name });
  await parent("Kartu Koleksi").getByRole("button").click();
  await parent("Mainan & Figur").getByRole("button").click();
  await expect(parent("Mainan & Figur").getByRole("button", { name: "Action Figure" })).toBeVisible();
  // Names match by substring here, so "Kartu" also covers "Kartu Pokemon".
  await expect(parent("Mainan & Figur").getByRole("button", { name: "Kartu" })).toHaveCount(0);
  await parent("Kartu Koleksi").getByRole("button", { name: "Kartu Pokemon" }).click();

  await expect(heading(page, "Kartu Pokemon")).toBeVisible();
  await page.getByRole("button", { name: "Filter" }).click();
  await page.getByPlaceholder("Tertinggi").fill("500000");
  await page.getByRole("button", { name: "Harga Tertinggi" }).click();
  await page.getByRole("button", { name: "Tampilkan Produk" }).click();
  await expect.poll(async () => (await prices(page))[0]).toBeGreaterThan(400_000);
  // Math.max of no prices is -Infinity and would pass, so this line depends on the poll above
  // having seen a price.
  expect(Math.max(...(await prices(page)))).toBeLessThanOrEqual(500_000);

  await cards(page).last().scrollIntoViewIfNeeded();
  // The name is read before leaving the list, because it identifies the same card after going
  // back.
  const name = await cards(page).last().getByRole("heading").innerText();
  await page.getByRole("button", { name }).last().click();
  await expect(page).toHaveURL(/product/);
  await page.goBack();
  await expect(page.getByRole("button", { name }).last()).toBeInViewport();
  // The second step back leaves the product list for the category page, where the opened category
  // must still show its sub-categories.
  await page.goBack();
  await expect(parent("Kartu Koleksi").getByRole("button", { name: "Kartu Pokemon" })).toBeInViewport();
});

test("sorts the products of a location by price", async ({ page, market }) => {
  await page.goto("/see-all-location");
  await page.getByRole("button", { name: /DKI Jakarta/ }).click();
  await expect(heading(page, "DKI Jakarta")).toBeVisible();

  await page.getByRole("button", { name: "Sort" }).click();
  await page.getByText("Harga Terendah").click();
  await page.getByRole("button", { name: "Batal" }).click();
  // The one request is the first load: choosing an order and then cancelling must not search
  // again.
  expect(await searches(market)).toHaveLength(1);
  await page.getByRole("button", { name: "Sort" }).click();
  await expect(page.getByRole("radio", { name: "Terbaru" })).toBeChecked();
  await page.getByText("Harga Terendah").click();
  await page.getByRole("button", { name: "Terapkan" }).click();
  await expect
    .poll(async () => {
      const shown = await prices(page);
      // Equal neighbours are allowed: 50000, 50000, 75000 passes, and 75000, 50000, 60000 fails at
      // index 1. The first price has no predecessor and is compared with 0. An empty list would
      // satisfy every, hence the minimum length.
      return shown.length > 2 && shown.every((price, index) => price >= (shown[index - 1] ?? 0));
    })
    .toBe(true);
});

test("shows no products of the previous location when a location fails to load", async ({ page, market }) => {
  await page.goto("/see-all-location");
  await page.getByRole("button", { name: /DKI Jakarta/ }).click();
  await expect.poll(async () => (await prices(page)).length).toBeGreaterThan(2);
  await page.goBack();
  // Set after the first location has loaded, because both locations request their products from
  // this path.
  await market.rule({ method: "GET", path: "/feed", drop: true });
  await page.getByRole("button", { name: /Bengkulu/ }).click();
  await expect(heading(page, "Bengkulu")).toBeVisible();
  await expect(page.getByText("Gagal Memuat")).toBeVisible();
  await expect(cards(page)).toHaveCount(0);
});

test("opens the product list of a brand, and does nothing for a brand without a list", async ({ page, market }) => {
  await page.goto("/kit?group=categories");
  await page.getByRole("button", { name: /Segera/ }).click();
  await expect(page).toHaveURL(/kit/);
  await page.getByRole("button", { name: "Kartu", exact: true }).click();
  await expect(heading(page, "Pekan Kartu")).toBeVisible();
  await expect.poll(async () => (await prices(page)).length).toBeGreaterThan(2);
  // The brand brings its own filters and sorting. toMatchObject ignores the other query fields,
  // such as the page number.
  expect((await searches(market))[0]).toMatchObject({ category_id: "3", min: "100000.0", sort_price: "lowprice" });
});

/**
 * The names in tap are pressed in order, and title is the heading of the list they lead to. It can
 * differ from the last button, as "Kartu" leads to "Pekan Kartu".
 */
const lists = [
  { from: "/see-all-category", tap: ["Kartu Koleksi", "Kartu Pokemon"], title: "Kartu Pokemon" },
  { from: "/see-all-location", tap: [/DKI Jakarta/], title: "DKI Jakarta" },
  { from: "/kit?group=categories", tap: ["Kartu"], title: "Pekan Kartu" },
];
for (const { from, tap, title } of lists) {
  test(`shows the same first product of ${title} after a reload`, async ({ page }) => {
    await page.goto(from);
    // The clicks run one after the other, since the button for a sub-category appears after its
    // category is opened. The option exact affects the strings and is ignored for the regular
    // expression.
    for (const name of tap) await page.getByRole("button", { name, exact: true }).click();
    await expect(heading(page, title)).toBeVisible();
    await expect(cards(page).first()).toBeVisible();
    const first = await cards(page).first().innerText();
    await page.reload();
    await expect(heading(page, title)).toBeVisible();
    // The saved text came from innerText, which separates the lines of a card. The default,
    // textContent, would join them and not match.
    await expect(cards(page).first()).toHaveText(first, { useInnerText: true });
  });
}

test("loads more results when the end of the list is reached during a refresh", async ({ page, market }) => {
  await page.goto("/hobbies-category?category_id=31&title=Kartu");
  await expect(cards(page).first()).toBeVisible();
  // Set after the first load, so that the delay hits the refresh. The 2 seconds leave time to
  // reach the end of the list while the refresh is still running.
  await market.rule({ method: "GET", path: "/feed", times: 1, delay: 2000 });
  await swipe(page, { x: 180, y: 200 }, { y: 300 });
  await expect.poll(async () => (await searches(market)).length).toBe(2);
  // The wheel acts on whatever is under the mouse, so the pointer first moves over the list.
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 20_000);
  await expect.poll(async () => (await searches(market)).at(-1)?.page).toBe("2");
});
