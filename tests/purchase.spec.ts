/*
 * Follows a purchase from the tap to the checkout, with slow answers, repeated input and buyers
 * who change their mind. Delays keep a request open long enough to leave or cancel, and the
 * market's record or the browser's failed requests show whether the checkout was asked for once,
 * not at all, or stopped. The remaining tests cover choosing a variant, reloading, and products
 * that fail to load.
 */
import { wishFor } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";
import { swipe } from "./swipe";

const isOnSale = (product: { stock: number; store?: { owner: { id: number } } }) =>
  product.stock > 3 && product.store && product.store.owner.id > 2;
const goods = findProduct((product) => isOnSale(product) && !product.game && !product.variants);
/**
 * Variants are required here, so that the cart and the wishlist have to ask for a choice.
 */
const varied = findProduct((product) => isOnSale(product) && product.variants);

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/** The second cart button: the first is in the header. */
const addToCart = (page: Page) => button(page, "Keranjang").nth(1);
const title = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });
const loading = (page: Page) => page.getByRole("status", { name: "Loading" });
/**
 * Serves both as the path of a rule and as the text searched for in the addresses of requests.
 */
const checkoutOf = ({ id }: { id: number }) => `/order/snatch/checkout/${id}`;

test("shows one loading overlay for repeated key presses, until Escape", async ({ page, market, signIn }) => {
  await signIn();
  // The slow profile holds up the purchase for 5 seconds, which leaves time for more key presses
  // and Escape.
  await market.rule({ method: "GET", path: "/profile", delay: 5000 });
  await page.goto(`/product?product_id=${goods.id}`);
  // Focus once and press keys instead of clicking: the overlay would block a click, but the
  // keyboard could still reach the button beneath it.
  await button(page, "Beli Sekarang").focus();
  for (let press = 0; press < 3; press++) await page.keyboard.press("Enter");
  await expect(loading(page)).toHaveCount(1);

  // Start waiting before Escape, so that the response can't slip by unnoticed.
  const profile = page.waitForResponse(/\/profile$/);
  await page.keyboard.press("Escape");
  await expect(loading(page)).toBeHidden();
  // The profile still arrives after the cancellation. Only then is it meaningful that no checkout
  // follows.
  await profile;
  await expect(title(page, goods.title)).toBeVisible();
  expect(await market.requests("GET", checkoutOf(goods))).toHaveLength(0);

  await button(page, "Beli Sekarang").focus();
  for (let press = 0; press < 3; press++) await page.keyboard.press("Enter");
  await expect(title(page, "Beli Sekarang")).toBeVisible();
  // The cancelled round added nothing to the record, so this single request belongs to the second
  // round of three presses.
  expect(await market.requests("GET", checkoutOf(goods))).toHaveLength(1);
});

test("stops loading a checkout when the buyer leaves, and opens another checkout", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto(`/product?product_id=${goods.id}`);
  await market.rule({ method: "GET", path: checkoutOf(goods), delay: 5000 });
  await button(page, "Beli Sekarang").click();
  // The name isn't exact here, so the button is found even if its name contains more while
  // loading.
  await expect(page.getByRole("button", { name: "Beli Sekarang" })).toBeDisabled();

  // The browser reports a cancelled request as failed. Without cancellation the delayed request
  // would finish normally and this wait would time out.
  const givenUp = page.waitForEvent("requestfailed", (request) => request.url().includes(checkoutOf(goods)));
  await page.getByRole("article").getByRole("button").first().click();
  await givenUp;
  // This is another product, so the delay set for goods doesn't apply to its checkout.
  await button(page, "Beli Sekarang").click();
  await expect(title(page, "Beli Sekarang")).toBeVisible();
  await page.goBack();
  await page.goBack();
  await expect(title(page, goods.title)).toBeVisible();
  // The abandoned purchase must not leave its button disabled on the page that was kept in the
  // history.
  await expect(button(page, "Beli Sekarang")).toBeEnabled();
});

test("prepares one purchase from the wishlist, and cancels it on “back”", async ({ page, market, signIn }) => {
  await wishFor(market, goods.id);
  await signIn();
  await market.rule({ method: "GET", path: checkoutOf(goods), delay: 1000 });
  await page.goto("/profile/wishlist");
  const isPrepared = (request: { url(): string }) => request.url().includes(checkoutOf(goods));
  // Both waits start before the tap. The first ensures that "back" comes while the request is
  // under way, since otherwise there would be nothing to cancel.
  const [begun, givenUp] = [page.waitForRequest(isPrepared), page.waitForEvent("requestfailed", isPrepared)];
  await button(page, "Beli Sekarang").first().dblclick();
  await begun;
  await page.goBack();
  await givenUp;
  await expect(loading(page)).toBeHidden();
  await expect(title(page, "Wishlist")).toBeVisible();
  // The double tap started one checkout, and the cancelled one wasn't repeated.
  expect(await market.requests("GET", checkoutOf(goods))).toHaveLength(1);

  // A cancelled purchase must not block the next one, so the same button is tried again.
  await button(page, "Beli Sekarang").first().click();
  await expect(title(page, "Beli Sekarang")).toBeVisible();
  await page.goBack();
  await expect(title(page, "Wishlist")).toBeVisible();
  await expect(loading(page)).toBeHidden();
});

test("asks for a variant, and keeps the choice after a reload", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto(`/product?product_id=${varied.id}`);
  // A wish needs a variant as well, so the heart shows a message instead of saving.
  await button(page, "Wishlist").first().click();
  await expect(page.getByText("Produk varian wajib diisi")).toBeVisible();
  await addToCart(page).click();
  const sheet = page.getByRole("dialog");
  await expect(sheet.getByRole("button", { name: "Beli Sekarang" })).toBeDisabled();
  // Taking the first option of each group results in the first combination, whose id is expected
  // next.
  for (const group of await sheet.getByRole("group").all()) await group.getByRole("button").first().click();
  const chosen = varied.variants?.combinations[0]?.id;
  // The choice is kept in the address, which is what lets it survive the reload.
  await expect(page).toHaveURL(new RegExp(`product_variant_id=${chosen}$`));

  await page.reload();
  await addToCart(page).click();
  await expect(page.getByText("Berhasil ditambahkan ke keranjang.")).toBeVisible();
  const sent = { product_id: String(varied.id), product_variant_id: String(chosen) };
  // One request in total: the first tap on the cart button opened the sheet and sent nothing.
  expect(await market.requests("POST", "/cart")).toMatchObject([{ fields: sent }]);

  // after a reload, the checkout leads back to the product with its variant
  await button(page, "Beli Sekarang").click();
  await expect(page.getByText("Rincian Pembayaran")).toBeVisible();
  await page.reload();
  await expect(page).toHaveURL(new RegExp(`/product\\?.*product_variant_id=${chosen}$`));
});

test("offers a retry when a product fails to load, and keeps the product when a refresh fails", async ({
  page,
  market,
}) => {
  const path = `/feed/public/${goods.id}`;
  // The failure happens once, so "Coba Lagi" gets the real product.
  await market.rule({ method: "GET", path, times: 1, status: 500, body: { message: "Server sibuk." } });
  await page.goto(`/product?product_id=${goods.id}`);
  await expect(page.getByText("Server sibuk.")).toBeVisible();
  await button(page, "Coba Lagi").click();
  await expect(title(page, goods.title)).toBeVisible();

  // A different message tells this failure from the first one. The downward swipe triggers the
  // refresh.
  await market.rule({ method: "GET", path, times: 1, status: 500, body: { message: "Server masih sibuk." } });
  await swipe(page, { x: 180, y: 200 }, { y: 300 });
  await expect(page.getByText("Server masih sibuk.")).toBeVisible();
  // The product that was already loaded stays visible next to the error.
  await expect(title(page, goods.title)).toBeVisible();
});
