/*
 * Checks how pages behave when a request fails or the connection is lost. The table `pages`
 * describes each page by its address, the request that fills it and an element that proves it has
 * loaded, and the loop below it creates two tests per entry. Server errors come from
 * `market.rule`, while a lost connection is simulated inside the page through `window.sandbox`.
 * The separate tests at the end cover the next page of a list, a price that changes while the app
 * is away, and the position of the error message.
 */
import { expect, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findConsignment, findProduct, showcaseOf } from "./sandboxData";
import { swipe } from "./swipe";

interface ListPage {
  /**
   * The address to open. It is also part of both test titles, and Playwright rejects duplicate
   * titles, so it has to be unique in the table.
   */
  path: string;
  /** The API path of the request that fills the page. */
  api: string;
  /** An element that is visible once the page has loaded. */
  shows: (page: Page) => ReturnType<Page["getByText"]>;
  /** The member who signs in first: `true` for the demo buyer, or the e-mail address of another member. */
  forMembers?: true | string;
}
const seller = "penjual@velunda.test";
/**
 * Looked up while the tests are being collected, because the table below needs the id for a path.
 */
const offered = findConsignment(({ offer }) => offer).product.id;
const product = (page: Page) => page.getByRole("article").first();
/**
 * Takes the name first and the page later, so that the result fits `shows`. A string matches any
 * part of a button's name.
 */
const button = (name: string | RegExp) => (page: Page) => page.getByRole("button", { name }).first();

/** Pages that load a list, a product or the profile. */
const pages: ListPage[] = [
  { path: "/", api: "/ref_product_category/product/recommended", shows: button("Kartu Pokemon"), forMembers: true },
  { path: "/feeds", api: "/feed", shows: product },
  { path: "/hobbies-category?category_id=50", api: "/feed", shows: product },
  { path: "/detail-location?city_ids=22,23", api: "/feed", shows: product },
  { path: "/see-all-collection?collection=phone", api: "/home/phonecollection", shows: product },
  { path: "/see-all-category", api: "/ref_product_category", shows: button("Kartu Koleksi") },
  { path: "/see-all-location", api: "/feed/search_top_by_location", shows: button(/DKI Jakarta/) },
  { path: "/profile/wishlist", api: "/wishlist", shows: product, forMembers: true },
  { path: "/profile/settings/address", api: "/profile/address", shows: product, forMembers: true },
  { path: "/transaction/purchase-transaction", api: "/purchase", shows: product, forMembers: true },
  { path: "/transaction/sale-transaction", api: "/sale", shows: product, forMembers: seller },
  { path: "/need-response", api: "/feed/need_response/get", shows: button("Batal Otomatis"), forMembers: seller },
  { path: "/status-product", api: "/product/status/all", shows: product, forMembers: seller },
  { path: "/list-product", api: "/product/status/posted", shows: product, forMembers: seller },
  { path: "/draft-product", api: "/product/status/draft", shows: product, forMembers: seller },
  {
    path: `/response-consign?product_id=${offered}`,
    api: `/product/${offered}`,
    shows: button("Recommendation Price"),
    forMembers: seller,
  },
  { path: "/store-seller-detail?storeId=1&initialTabIndex=0", api: "/feed", shows: product },
  { path: "/store-seller-detail?storeId=1&initialTabIndex=1", api: "/storefront/1", shows: button("Akun Game") },
  {
    path: `/store-front-seller-detail-product-list?storeId=1&storefrontId=${showcaseOf(1).id}`,
    api: "/feed",
    shows: product,
  },
  { path: "/store-list-showcase", api: "/storefront/1", shows: button(/^Lainnya/), forMembers: seller },
  { path: "/rating-store-view?store_id=4", api: "/feed/certified/rating/4", shows: product },
  { path: "/profile", api: "/profile", shows: (page) => page.getByText("Saldo"), forMembers: true },
];
/**
 * Texts of empty states, including a balance of zero. After a failed request they would tell the
 * member something false.
 */
const nothingThere = /belum ada|belum punya|tidak ditemukan|Rp0/i;

for (const { path, api, shows, forMembers } of pages) {
  test(`the page ${path} shows an error instead of an empty state, and keeps its content when a refresh fails`, async ({
    page,
    market,
    signIn,
  }) => {
    const fail = () => market.rule({ method: "GET", path: api, status: 500 });
    // Replaces the lasting failure with a rule that has no status, so the sandbox gives its normal
    // answer again.
    const work = () => market.rule({ method: "GET", path: api, delay: 0 });
    // `true` becomes `undefined`, which lets `signIn` use its default member.
    if (forMembers) await signIn(forMembers === true ? undefined : forMembers);
    await fail();
    await page.goto(path);
    // Waiting for the error first matters: the count of zero below would also pass on a page that
    // is still blank.
    await expect(page.getByText("Terjadi kesalahan")).toBeVisible();
    await expect(page.getByText(nothingThere)).toHaveCount(0);
    await work();
    await page.getByRole("button", { name: "Coba Lagi" }).click();
    await expect(shows(page)).toBeVisible();

    await fail();
    // This swipe triggers the refresh. Now that there is content, the error may only appear as a
    // status message, and the content has to stay.
    await swipe(page, { x: 180, y: 300 }, { y: 250 });
    await expect(page.getByRole("status").getByText("Terjadi kesalahan")).toBeVisible();
    await expect(shows(page)).toBeVisible();
  });

  test(`the page ${path} loads by itself when the connection returns`, async ({ page, signIn }) => {
    if (forMembers) await signIn(forMembers === true ? undefined : forMembers);
    await page.goto(path);
    // The page has to be open first, because `window.sandbox` exists only inside it. The offline
    // state outlasts the reload that follows.
    await page.evaluate(() => window.sandbox?.setOnline(false));
    await page.reload();
    await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
    await expect(page.getByText(nothingThere)).toHaveCount(0);
    await expect(shows(page)).toBeHidden();
    // From here on there is no tap and no reload, so the page has to notice the connection itself.
    await page.evaluate(() => window.sandbox?.setOnline(true));
    await expect(shows(page)).toBeVisible();
    await expect(page.getByText(/^Koneksi terputus/)).toHaveCount(0);
  });
}

test("loads the next page of results when the connection returns", async ({ page, market }) => {
  await page.goto("/feeds");
  await expect(product(page)).toBeVisible();
  await page.evaluate(() => window.sandbox?.setOnline(false));
  // The wheel scrolls whatever is under the pointer, so the pointer has to be over the list.
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 20_000);
  await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
  await page.evaluate(() => window.sandbox?.setOnline(true));
  // The request follows the reconnection with some delay, hence the poll. Query values are
  // strings, so the page is "2" and not 2.
  await expect.poll(async () => (await market.requests("GET", "/feed")).at(-1)?.query.page).toBe("2");
});

test("shows the new price although the first request after the return to the app fails", async ({ page, market }) => {
  const { id, price } = findProduct(({ game, stock, variants }) => !game && stock && !variants);
  await page.goto(`/product?product_id=${id}`);
  // The old price has to be loaded before it changes. Otherwise the first load would already show
  // the new price and the test would prove nothing.
  await expect(page.getByRole("button", { name: "Beli Sekarang" })).toBeVisible();
  await market.product(id, { price: price + 5000 });
  // Only one request is aborted, so the new price can come only from another attempt.
  await page.route(`**/feed/public/${id}`, (route) => route.abort(), { times: 1 });
  await returnToApp(page);
  // Indonesian format separates thousands with dots: 105000 becomes "Rp105.000".
  await expect(page.getByText(`Rp${(price + 5000).toLocaleString("id-ID")}`).first()).toBeVisible();
});

test("shows the message about a failed request above the sheet about the lost connection", async ({ page }) => {
  await page.goto("/feeds");
  await expect(product(page)).toBeVisible();
  await page.evaluate(() => window.sandbox?.setOnline(false));
  await swipe(page, { x: 180, y: 300 }, { y: 250 });
  // Gives the distance from the top of the window, so a smaller number is higher up. An element
  // without a box gives `NaN`, and every comparison with `NaN` fails, so a hidden message can't
  // pass.
  const top = async (text: string | RegExp) => (await page.getByText(text).boundingBox())?.y ?? Number.NaN;
  await expect(page.getByText("Yah, Internetnya Mati")).toBeVisible();
  expect(await top(/^Koneksi terputus/)).toBeLessThan(await top("Yah, Internetnya Mati"));
});
