/*
 * Drives the home page as a guest, a buyer and a seller, and checks which sections appear, when
 * they load and how they react to failures and news. A journey first sets rules or order states in
 * the sandbox through `market`, then acts on the page, and finally compares the page with the
 * sandbox's log of requests. Rules have to be set before the page sends the requests that they
 * concern. Sections are found by their accessible names, and paths are written without the `/v1`
 * prefix.
 */
import { readSandboxSettings } from "../sandbox/settings";
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Market, type Page, test } from "./journey";
import { findOrder, findProduct } from "./sandboxData";
import { signInAs } from "./signInAs";
import { swipe } from "./swipe";

/**
 * Reaches the home page with the back button of the cart, so that it opens inside the running app
 * and not by a page load of its own.
 */
const openHome = async (page: Page) => {
  await page.goto("/cart");
  await page.getByRole("button", { name: "Kembali" }).click();
};
/**
 * Signs in through the form, while the fixture `signIn` stores a token before the page loads. Here
 * the running app has to change from guest to member.
 */
async function signInByHand(page: Page, email: string) {
  await page.getByRole("button", { name: "Profil" }).click();
  await signInAs(page, email);
}
const section = (page: Page, name: string) => page.getByRole("region", { name });
const products = (page: Page, name: string) => section(page, name).getByRole("article");
/**
 * `requests` compares a string with the whole path, so calls to longer paths below it aren't
 * counted.
 */
const countOf = async (market: Market, path: string) => (await market.requests("GET", path)).length;
/**
 * Makes the response part of a rule, to be spread into it. A list that is nested one level deeper
 * needs its own shape: `empty({ data: [] })` gives the body `{ success: true, data: { data: [] }
 * }`.
 */
const empty = (data: unknown = []) => ({ status: 200, body: { success: true, data } });

/** Scrolls down to a section. The lower sections are added only while scrolling. */
async function scrollTo(page: Page, name: string) {
  // The wheel acts at the position of the mouse, so the mouse has to be above the page first.
  await page.mouse.move(180, 400);
  await expect(async () => {
    // `toPass` repeats the block until it succeeds. The wheel turns only while the section doesn't
    // exist yet, and the short timeout below ends a failed attempt quickly, so that the next one
    // can scroll further.
    if (!(await section(page, name).count())) await page.mouse.wheel(0, 2000);
    await section(page, name).scrollIntoViewIfNeeded({ timeout: 300 });
  }).toPass();
}
/**
 * Pulls the page down to refresh it. The page has to be back at its top before the swipe, so the
 * greeting has to be in view first.
 */
async function refresh(page: Page) {
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, -20_000);
  await expect(page.getByText("Selamat datang di Velunda.")).toBeInViewport();
  await swipe(page, { x: 180, y: 90 }, { y: 250 });
}

test("loads a section once, when it becomes visible, and again after a refresh", async ({ page, market }) => {
  await openHome(page);
  await expect(section(page, "Promo")).toBeVisible();
  await expect(section(page, "Kategori Produk").getByRole("button", { name: "Kartu Pokemon" })).toBeVisible();
  // Nothing has been scrolled yet, so a section further down must not have sent its request.
  expect(await countOf(market, "/home/laptopcollection")).toBe(0);

  await scrollTo(page, "Laptop Collection");
  await expect(products(page, "Laptop Collection")).toHaveCount(6);
  // Scrolls past the collection, back to the top and down again. The count of 1 below proves that
  // seeing the section again doesn't load it again.
  await scrollTo(page, "Under Rp20 Juta");
  await page.mouse.wheel(0, -20_000);
  await scrollTo(page, "Laptop Collection");
  expect(await countOf(market, "/home/laptopcollection")).toBe(1);

  await refresh(page);
  // The refresh sends its requests some time after the swipe. Waiting for the second banner
  // request makes sure that it has begun before the test scrolls down.
  await expect.poll(() => countOf(market, "/home/banner")).toBe(2);
  await scrollTo(page, "Laptop Collection");
  await expect(products(page, "Laptop Collection")).toHaveCount(6);
  expect(await countOf(market, "/home/laptopcollection")).toBe(2);
});

// Waits for the section to be visible before counting, because a count taken earlier could miss a
// second request.
test("requests a member's waiting tasks only once at the start", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/");
  await expect(section(page, "Perlu Ditanggapi")).toBeVisible();
  expect(await countOf(market, "/feed/need_response/get")).toBe(1);
});

test("leaves out a task that was done before the member saw the home page", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order }) => order.buyer.id === 1 && order.status === "unpaid");
  const toDo = section(page, "Perlu Ditanggapi");
  await signIn();
  // The message has to be waiting before the page loads, since it makes the app start on the page
  // of the unpaid order, above the home page.
  await market.push({ when: "launch", data: { category: "confirm_order", invoice_id: part.id } });
  // The clock has to be installed before the app loads, or the app's timers would run on the real
  // one and `runFor` couldn't advance them.
  await page.clock.install();
  await page.goto("/");
  await expect(page).toHaveURL(/\/transaction\?/);
  // The tasks have been requested while the order is still unpaid, so this response still contains
  // the payment that the member makes below.
  await expect.poll(() => market.requests("GET", "/feed/need_response/get")).toHaveLength(1);
  // Fires the timers of the next three seconds at once, without a real wait.
  await page.clock.runFor(3000);
  await market.order(part.id, "paid");
  await expect(page).toHaveURL(/payment-success/);
  await page.goBack();
  await expect(page).toHaveURL(/\/transaction\?/);
  await page.goBack();
  // Checks first that another task is shown. Otherwise the missing payment task could just mean
  // that the list hasn't loaded.
  await expect(toDo).toContainText("Pesanan Sampai");
  await expect(toDo).not.toContainText("Segera Lakukan Pembayaran");
});

test("refreshes a section on a tall screen, even if it never left the screen", async ({ page, market }) => {
  // At a height of 4000 pixels the collection is in view without scrolling. It therefore never
  // enters the screen anew, and the refresh itself has to load it again.
  await page.setViewportSize({ width: 500, height: 4000 });
  await openHome(page);
  await expect(products(page, "Laptop Collection")).toHaveCount(6);
  await refresh(page);
  await expect.poll(() => countOf(market, "/home/laptopcollection")).toBe(2);
  await expect(products(page, "Laptop Collection")).toHaveCount(6);
});

test("shows the other sections when a section fails, and doesn't retry by itself", async ({ page, market }) => {
  await market.rule({ method: "GET", path: "/home/banner", status: 500, body: {} });
  await market.rule({ method: "GET", path: "/home/laptopcollection", status: 500, body: {} });
  // The special categories succeed but are empty, which is a different case from the two failures
  // above.
  await market.rule({ method: "GET", path: "/special-category", ...empty() });
  await openHome(page);
  await expect(section(page, "Kategori Produk").getByRole("button", { name: "Kartu Pokemon" })).toBeVisible();
  await expect(section(page, "Promo")).toBeHidden();
  await scrollTo(page, "PC Parts Collection");
  await expect(products(page, "PC Parts Collection")).toHaveCount(6);
  // A request that must not happen can't be waited for, so the test gives a retry half a second to
  // show up.
  await page.waitForTimeout(500);
  expect(await countOf(market, "/home/laptopcollection")).toBe(1);
  // Sets an upper limit and not an exact count: up to three requests are accepted, but not an
  // endless series for empty responses.
  expect(await countOf(market, "/special-category")).toBeLessThan(4);
});

test("shows a single error in an outage, and reloads the failed sections with its button", async ({ page, market }) => {
  await market.rule({ method: "GET", path: "/ref_product_category/product/recommended", status: 500, body: {} });
  await market.rule({ method: "GET", path: "/brand-category", status: 500, body: {} });
  await market.rule({ method: "GET", path: "/special-category", status: 500, body: {} });
  await market.rule({ method: "GET", path: "/voucher-topup", status: 500, body: {} });
  await openHome(page);
  await expect(section(page, "Kategori Produk").getByText("Terjadi kesalahan")).toBeVisible();
  await scrollTo(page, "Laptop Collection");
  // Four kinds of sections have failed by now, but the message may appear only once on the whole
  // page.
  await expect(page.getByText("Terjadi kesalahan")).toHaveCount(1);
  await expect(section(page, "Brand Category")).toBeHidden();

  // After the reset the failures no longer apply, so the button below gets real data.
  await market.post("reset");
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  await expect(section(page, "Kategori Produk").getByRole("button", { name: "Kartu Pokemon" })).toBeVisible();
  // These sections showed no button of their own, so the single "Coba Lagi" has to reload them
  // too.
  await expect(section(page, "Brand Category").getByRole("button").first()).toBeVisible();
  await expect(section(page, "Special Category").getByRole("button").first()).toBeVisible();
  await expect(section(page, "Top up dan voucher").getByRole("button", { name: "Arena Legenda" })).toBeVisible();
});

test("keeps the layout still while a member's sections load slowly", async ({ page, market, signIn }) => {
  // The delays are staggered (1.5, 2.5 and 3.5 seconds), so that each response arrives separately
  // and could move the categories on its own.
  await market.rule({ method: "GET", path: "/profile", delay: 1500 });
  await market.rule({ method: "GET", path: "/home/banner", delay: 2500 });
  await market.rule({ method: "GET", path: "/feed/need_response/get", delay: 3500 });
  await signIn();
  await openHome(page);
  const categories = section(page, "Kategori Produk");
  await expect(categories.getByRole("button", { name: "Kartu Pokemon" })).toBeVisible();
  await expect(section(page, "Perlu Ditanggapi").getByText("Memuat")).toBeAttached();
  // Rounds to whole pixels, so that fractions of a pixel don't count as a move.
  const topOf = async () => Math.round((await categories.boundingBox())?.y ?? 0);
  // Has to be measured while the slow sections are still loading. The same place is compared after
  // the last of them has appeared.
  const place = await topOf();
  await expect(section(page, "Promo")).toBeVisible();
  await expect(page.getByRole("button", { name: "Promo titip jual" })).toBeVisible();
  await expect(section(page, "Perlu Ditanggapi").getByRole("button").first()).toBeVisible();
  expect(await topOf()).toBe(place);
});

test("puts the next collection in the place of an empty collection", async ({ page, market }) => {
  // The delay leaves three seconds to measure the place of the collection while it is loading,
  // before the empty response removes it.
  await market.rule({ method: "GET", path: "/home/laptopcollection", delay: 3000, ...empty({ data: [] }) });
  await openHome(page);
  await scrollTo(page, "Laptop Collection");
  const topOf = async (name: string) => Math.round((await section(page, name).boundingBox())?.y ?? 0);
  const place = await topOf("Laptop Collection");
  await expect(section(page, "Laptop Collection")).toBeHidden();
  expect(await topOf("PC Parts Collection")).toBe(place);
});

test("shows waiting tasks and recently viewed products after a guest has signed in", async ({ page }) => {
  await openHome(page);
  await expect(page.getByText("Hai!")).toBeVisible();
  // A guest has no tasks, so the section that is used after the sign-in can't be left over from
  // before.
  await expect(section(page, "Perlu Ditanggapi")).toBeHidden();
  await signInByHand(page, "pembeli@velunda.test");

  await expect(page.getByText("Hai Sekar Pembeli!")).toBeVisible();
  await scrollTo(page, "Cukup Korwa Yang Digantung, Dibawah Ini Jangan");
  await expect(products(page, "Cukup Korwa Yang Digantung, Dibawah Ini Jangan").first()).toBeVisible();
  await section(page, "Perlu Ditanggapi").getByRole("button", { name: "Segera Lakukan Pembayaran" }).click();
  await expect(page).toHaveURL(/transaction\?transaction_id=\d+&is_purchase=true$/);
});

test("adds a new sale to the seller's tasks at once", async ({ page, market }) => {
  // A product of the demo seller that is in stock and has neither a game nor variants can be
  // ordered with the few fields below.
  const { id } = findProduct(
    ({ store, game, variants, stock }) => store?.owner.id === 2 && !game && !variants && stock > 0,
  );
  await openHome(page);
  await signInByHand(page, "penjual@velunda.test");
  const tasks = section(page, "Perlu Ditanggapi").getByRole("button", { name: /^Lihat Semua/ });
  // The old number has to be on the screen before the sale. Otherwise 14 could come from the first
  // load and not from an update.
  await expect(tasks).toHaveText("Lihat Semua (13)");
  // Waits until the app has registered its push token, before the sale takes place.
  await expect.poll(() => market.requests("POST", "/token/firebase")).toHaveLength(1);

  const checkout = `/order/snatch/checkout/${id}`;
  const query = "addressId=1&qty=1&is_wood_packing=0";
  // Asks for the couriers with the same address, quantity and packing as in the order below, and
  // takes the first courier that isn't disabled. Both requests come from the buyer, while the page
  // stays signed in as the seller.
  const { shipping_method: couriers } = await onAnotherPhone(market, ["GET", `${checkout}?${query}`]);
  const order = await onAnotherPhone(market, ["POST", checkout], {
    payment_type: readSandboxSettings().paymentType,
    payment_method: "BCA_VA",
    is_using_balance: "0",
    address: "1",
    qty: "1",
    courier_code: couriers.find(({ is_disabled }: { is_disabled: number }) => !is_disabled).code,
    is_wood_packing: "0",
    is_insurance: "0",
  });
  // The new order is unpaid at first. Paying it gives the seller one more task: 13 + 1 = 14.
  await market.order(order.id, "paid");
  await expect(tasks).toHaveText("Lihat Semua (14)");
});

test("loads more of a collection on scrolling, and keeps the scroll position on going back", async ({
  page,
  market,
}) => {
  await openHome(page);
  await scrollTo(page, "Phone Collection");
  await section(page, "Phone Collection").getByRole("button", { name: "Lihat Semua" }).click();
  await expect(page.getByRole("heading", { level: 1, name: "Phone Collection" })).toBeVisible();
  const cards = page.getByRole("article");
  await expect(cards.first()).toBeVisible();
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, 20_000);
  await expect.poll(() => countOf(market, "/home/phonecollection")).toBe(3);
  // Waits until nothing is loading any more, so that the cards don't move while one is chosen.
  await expect(page.getByRole("status").filter({ hasText: "Memuat" })).toHaveCount(0);
  // the list renders only the cards near the screen: from here on, the test finds a visible card by its name
  const name = await page.getByRole("heading", { level: 3 }).evaluateAll((titles) => {
    // Runs in the browser. A title counts only if it is entirely on the screen and more than 80
    // pixels below the top: one that begins at 70 is passed over.
    const isInView = ({ top, bottom }: DOMRect) => top > 80 && bottom < innerHeight;
    return titles.find((title) => isInView(title.getBoundingClientRect()))?.textContent ?? "";
  });
  await page.getByRole("button", { name }).first().click();
  await expect(page).toHaveURL(/product/);
  await page.goBack();
  // Going back twice checks two scroll positions: that of the list here, and that of the home page
  // below.
  await expect(page.getByRole("heading", { level: 3, name }).first()).toBeInViewport();
  await page.goBack();
  await expect(section(page, "Phone Collection")).toBeInViewport();
});

test("opens the matching page from a category, a location and the search field", async ({ page, market }) => {
  await openHome(page);
  await expect(section(page, "Promo").getByRole("button")).toHaveCount(0);
  await section(page, "Kategori Produk").getByRole("button", { name: "Kartu Duel" }).click();
  await expect(page.getByRole("heading", { level: 1, name: "Kartu Duel" })).toBeVisible();
  await page.goBack();
  await scrollTo(page, "Cari Berdasarkan Lokasi");
  await section(page, "Cari Berdasarkan Lokasi").getByRole("button", { name: "DKI Jakarta" }).click();
  await expect(page.getByRole("heading", { level: 1, name: "DKI Jakarta" })).toBeVisible();
  await page.goBack();
  await page.getByRole("button", { name: "Cari di Velunda" }).first().click();
  await expect(page).toHaveURL(/search/);
  // The journey has returned to the home page twice by now, but the banners were loaded only the
  // first time.
  expect(await countOf(market, "/home/banner")).toBe(1);
});
