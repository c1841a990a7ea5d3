/*
 * Checks the wishlist page in a browser against a simulated market. The tests save products
 * through wishFor or rely on entries the member already has, then sign in and open the page. Rules
 * on the market delay or drop chosen answers, and its request log shows what the app sent. A rule
 * has to be set before the step whose request it should catch.
 */
import { wishFor } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findProduct } from "./sandboxData";
import { swipe } from "./swipe";

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });
/**
 * Entries of the same product share this label, so counting these buttons counts its saved
 * variants.
 */
const more = (page: Page, title: string) => button(page, `Lainnya: ${title}`);

test("removes only the chosen variant, and keeps an entry when there is no response", async ({
  page,
  market,
  signIn,
}) => {
  const { id, title, variants } = findProduct((product) => product.variants && product.id > 100);
  const [first, second] = variants?.combinations ?? [];
  await wishFor(market, id, first?.id);
  await wishFor(market, id, second?.id);
  await signIn();
  await page.goto("/profile/wishlist");
  await expect(more(page, title)).toHaveCount(2);

  const path = `/wishlist/${id}/${second?.id}`;
  // The 900 ms delay leaves the removal unanswered when the second click of the double click
  // arrives. The rule applies once, so it can't slow down later requests.
  await market.rule({ method: "POST", path, delay: 900, times: 1 });
  await more(page, title).first().click();
  await button(page, "Hapus Wishlist").dblclick();
  await expect(more(page, title)).toHaveCount(1);
  expect(await market.requests("POST", path)).toHaveLength(2);

  await market.rule({ method: "POST", path: `/wishlist/${id}*`, drop: true });
  await more(page, title).click();
  await button(page, "Hapus Wishlist").click();
  await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
  await expect(more(page, title)).toBeVisible();
});

test("lets the member remove a product that no longer exists", async ({ page, market, signIn }) => {
  const { id, title } = findProduct(({ id }) => id === 112);
  await wishFor(market, id);
  await market.product(id, { isRemoved: true });
  await signIn();
  await page.goto("/profile/wishlist");
  await more(page, title).click();
  await button(page, "Hapus Wishlist").click();
  await expect(more(page, title)).toHaveCount(0);
  await expect(page.getByRole("article").first()).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
});

test("offers a retry after a failure, and loads more of a long list on scrolling", async ({ page, market, signIn }) => {
  for (let id = 101; id <= 112; id++) await wishFor(market, id);
  await signIn();
  // Only the first load is dropped. It must not look like an empty list, and the retry then gets
  // its answer.
  await market.rule({ method: "GET", path: "/wishlist", times: 1, drop: true });
  await page.goto("/profile/wishlist");
  await expect(page.getByText("Belum Ada Wishlist")).toBeHidden();
  await button(page, "Coba Lagi").click();
  await expect(more(page, findProduct(({ id }) => id === 112).title)).toBeVisible();

  // Product 8 isn't among the 12 added above, so it comes from the member's earlier entries.
  const oldest = more(page, findProduct(({ id }) => id === 8).title);
  // One turn of the wheel may only bring the next page of results, so scrolling and checking
  // repeat together until the entry shows.
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(oldest).toBeVisible({ timeout: 200 });
  }).toPass();
});

test("loads more of a long list when its end is reached during a refresh", async ({ page, market, signIn }) => {
  for (let id = 101; id <= 112; id++) await wishFor(market, id);
  await signIn();
  await page.goto("/profile/wishlist");
  await expect(more(page, findProduct(({ id }) => id === 112).title)).toBeVisible();
  const pages = async () => (await market.requests("GET", "/wishlist")).map(({ query }) => query.page);
  // Set after the first load, so the rule delays the refresh. Those 2 seconds leave it unfinished
  // while the wheel reaches the end of the list.
  await market.rule({ method: "GET", path: "/wishlist", times: 1, delay: 2000 });
  await swipe(page, { x: 180, y: 200 }, { y: 300 });
  await expect.poll(pages).toEqual(["1", "1"]);
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 20_000);
  await expect.poll(pages).toEqual(["1", "1", "2"]);
});

test("shows a product that was added on another phone when the member returns", async ({ page, market, signIn }) => {
  const { id, title } = findProduct(({ id }) => id === 112);
  await signIn();
  await page.goto("/profile/wishlist");
  const first = button(page, /^Lainnya: /).first();
  // The locator is searched anew at each use and would later find the added product's button, so
  // the label of the present first one is kept.
  const used = (await first.getAttribute("aria-label")) ?? "";
  await first.focus();
  await expect(more(page, title)).toHaveCount(0);
  await wishFor(market, id);
  await returnToApp(page);
  await expect(more(page, title)).toBeVisible();
  // the new product is added above, and the focus stays on the same product's button
  await expect(button(page, used)).toBeFocused();
});

test("asks for a variant if the product was saved without a variant", async ({ page, market, signIn }) => {
  const { id, title } = findProduct((product) => product.variants && product.stock && product.id > 100);
  await wishFor(market, id);
  await signIn();
  await page.goto("/profile/wishlist");
  await button(page, "Beli Sekarang").first().click();
  await expect(page.getByText("Produk varian wajib diisi")).toBeVisible();
  await expect(page.getByRole("heading", { name: title })).toBeVisible();
  expect(await market.requests("GET", `/order/snatch/checkout/${id}`)).toEqual([]);
});

test("shows a product that was removed and added again with the heart", async ({ page, market, signIn }) => {
  const others = [8, 15, 23, 45, 61];
  for (const id of others) await wishFor(market, id);
  // The test doesn't save product 19 itself: the first click on the heart must turn it off, so it
  // has to be on the list already.
  const { title } = findProduct(({ id }) => id === 19);
  await signIn();
  await page.goto("/profile/wishlist");
  await button(page, title).click();
  const heart = button(page, "Wishlist").first();
  for (const isWished of [false, true]) {
    // Waiting starts before the click, because the answer could otherwise arrive unnoticed. Each
    // click has to load page 1 of the list again.
    const list = page.waitForResponse(/\/wishlist\?page=1/);
    await heart.click();
    await expect(heart).toHaveAttribute("aria-pressed", String(isWished));
    await list;
  }
  await page.goBack();
  await expect(more(page, title)).toBeVisible();
});
