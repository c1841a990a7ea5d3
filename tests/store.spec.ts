/*
 * Opens store pages in a browser and checks them together with the sandbox server behind them.
 * Helpers turn a store id into an address and visible names into locators, which look the element
 * up anew whenever they are used. The tests use `market` in two ways: a rule changes how the
 * server answers, and the recorded requests show afterwards what the app asked for. A rule
 * therefore has to be set before the tap or the address that sends its request. Checks that
 * something is absent mostly follow a wait for something visible, as a page that is still empty
 * would pass them too.
 */
import { storeExamples } from "../sandbox/world/storeExamples";
import { createWorld } from "../sandbox/world/world";
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findProduct, showcaseOf } from "./sandboxData";
import { swipe } from "./swipe";

/**
 * The tab index counts from zero, and its meaning depends on the store. A certified store has
 * "Home" in front, so index 1 is "Produk" there, but "Etalase" in an ordinary store, where index 2
 * is "Rating".
 */
const open = (page: Page, storeId: number, { tab = 0, isCertified = false } = {}) =>
  page.goto(`/store-seller-detail?storeId=${storeId}&initialTabIndex=${tab}&isCertified=${isCertified}`);
/**
 * Without `exact`, "Simpan" would also match "Simpan (2)", and a tap fails when its locator
 * matches two elements. Playwright ignores `exact` for a regular expression.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });
const head = (page: Page) => page.getByRole("region", { name: "Toko", exact: true });
const tab = (page: Page, name: string) => page.getByRole("tab", { name });
/**
 * Limits a search to the panel of one tab, so that a card or button of a neighbouring tab is not
 * taken by mistake.
 */
const shown = (page: Page, name: string) => page.getByRole("tabpanel", { name });
const cards = (page: Page, name = "Produk") => shown(page, name).getByRole("article");
const openSeller = (page: Page) => page.getByRole("region", { name: "Penjual" }).getByRole("button").first().click();
/**
 * Gives 0 for an address without `product_id`, because `Number(null)` is 0.
 */
const productOnTop = (page: Page) => Number(new URL(page.url()).searchParams.get("product_id"));

test("shows the right store and products after another store was opened", async ({ page, market, signIn }) => {
  // The store must not be certified, because the products of a certified store come from
  // `/feed/certified/<id>`, and the delay for `/feed` below would miss them.
  const product = findProduct(({ store, game }) => store && !store.isCertified && !store.isOwn && !game);
  await signIn();
  await page.goto(`/product?product_id=${product.id}`);

  // The store's name is known from the product. The page is closed before the rest has loaded.
  await market.rule({ method: "GET", path: "/feed/certified/detail/*", delay: 5000, times: 1 });
  // Holds back the first store's products for 1.5 seconds, so that they are still on their way
  // when the second store opens.
  await market.rule({ method: "GET", path: "/feed", delay: 1500, times: 1 });
  await openSeller(page);
  // The wait of 3 seconds is shorter than the 5 seconds by which the store's details are delayed.
  // The name can't come from that response.
  await expect(head(page)).toContainText(product.store?.name.split(" ")[0] ?? "", { timeout: 3000 });
  await page.goBack();

  await page.getByRole("article").getByRole("button").first().click();
  // The address changes only after the tap has been handled. Reading the product before that would
  // give the old one, and the wrong store below.
  await expect.poll(() => productOnTop(page)).not.toBe(product.id);
  const { store } = findProduct(({ id }) => id === productOnTop(page));
  await openSeller(page);
  const names = await ownNames(page);
  // Waits longer than the 1.5 seconds of the delayed response. If the app put the first store's
  // late products into this page, the names would differ now.
  await page.waitForTimeout(1600);
  expect(await ownNames(page)).toEqual(names);
  // Looks for a product with this title in the same store object, so an equal title in another
  // store doesn't count.
  for (const name of names)
    expect(findProduct(({ title, store: its }) => title === name && its === store)).toBeTruthy();

  // Follows a product of this store to the same store again. The pages are then store, product,
  // store, and two steps back must lead to the first store page with its old list.
  const similar = findProduct(({ title }) => title === names[0]);
  await page.getByRole("article").getByRole("button").first().click();
  await expect.poll(() => productOnTop(page)).toBe(similar.id);
  await openSeller(page);
  await expect(head(page)).toContainText(store?.name.split(" ")[0] ?? "");
  await page.goBack();
  await expect.poll(() => productOnTop(page)).toBe(similar.id);
  await page.goBack();
  expect(await ownNames(page)).toEqual(names);
});

/** Returns the names of the products on a store's page. */
async function ownNames(page: Page): Promise<string[]> {
  // `allTextContents` doesn't wait and returns an empty list if there are no cards yet. Hence the
  // wait for the first card.
  const products = page.getByRole("tabpanel").first().getByRole("article");
  await expect(products.first()).toBeVisible();
  return products.getByRole("button").allTextContents();
}

test("scrolls the header away but not the tabs, and keeps a tab's scroll position", async ({ page, market }) => {
  await open(page, storeExamples.vast, { isCertified: true });
  await expect(cards(page, "Home").first()).toBeVisible();
  await tab(page, "Produk").click();
  await expect(cards(page).first()).toBeInViewport({ ratio: 1 }); // the tab has moved into its place
  // The finger moves up from 600 to 100, which pushes the header out of view.
  await swipe(page, { x: 180, y: 600 }, { y: -500 });
  await expect(head(page)).not.toBeInViewport();
  // Each panel has its own scrolling element. The result is undefined if the panel has none.
  const place = () => shown(page, "Produk").evaluate((panel) => panel.querySelector(".overflow-y-auto")?.scrollTop);
  await page.mouse.move(180, 500);
  // The wheel can't scroll past what has loaded so far. The block is repeated, with another 1000
  // pixels each time, until the list is more than 3000 pixels down.
  await expect(async () => {
    await page.mouse.wheel(0, 1000);
    expect(await place()).toBeGreaterThan(3000);
  }).toPass();
  await expect(shown(page, "Produk").getByRole("button", { name: "Etalase" })).toBeInViewport();
  await expect(tab(page, "Produk")).toBeInViewport();
  const before = await place();

  // The finger moves left from 320 to 40, which leads to the next tab. The header must stay away,
  // although the new tab's own list is at its start.
  await swipe(page, { x: 320, y: 500 }, { x: -280 });
  await expect(tab(page, "Etalase")).toHaveAttribute("aria-selected", "true");
  await expect(head(page)).not.toBeInViewport();
  await expect(shown(page, "Etalase").getByRole("button").first()).toBeInViewport({ ratio: 1 });
  await tab(page, "Produk").click();
  // Reads the position once, without polling, so the list must already be back in its place when
  // the tap is done.
  expect(await place()).toBe(before);

  // a swipe on the tabs scrolls the page below, too
  await shown(page, "Produk").evaluate((panel) => panel.querySelector(".overflow-y-auto")?.scrollTo(0, 200));
  // The finger starts at a height of 80, on the tabs. The list is 200 pixels from its top and the
  // swipe is 400 long, so enough is left to bring the header back.
  await swipe(page, { x: 180, y: 80 }, { y: 400 });
  await expect(head(page)).toBeInViewport();
  const loads = async () => (await market.requests("GET", `/feed/certified/${storeExamples.vast}`)).length;
  // Counts the loads before the second swipe. Now that the page is at its top, pulling further
  // down must reload the products exactly once.
  const last = await loads();
  await swipe(page, { x: 180, y: 80 }, { y: 300 });
  await expect.poll(loads).toBe(last + 1);
});

test("applies price filter, sort order and showcase to the next page of results, too", async ({ page, market }) => {
  await open(page, storeExamples.vast, { tab: 1, isCertified: true });
  const bar = shown(page, "Produk");
  await bar.getByRole("button", { name: "Filter" }).click();
  await button(page, "Harga Terendah").click();
  await page.getByPlaceholder("Terendah").fill("100000");
  await button(page, "Tampilkan Produk").click();
  await bar.getByRole("button", { name: "Etalase" }).click();
  // The entries may be list items or buttons. The union of both is counted in page order, and the
  // fourth match is taken.
  await page.getByRole("dialog").getByRole("listitem").or(page.getByRole("dialog").getByRole("button")).nth(3).click();
  // The button no longer carries its general name once a showcase is chosen. This waits until the
  // choice has taken effect.
  await expect(bar.getByRole("button", { name: "Etalase" })).toHaveCount(0);
  await expect(cards(page).first()).toBeVisible();
  await page.mouse.move(180, 500);
  // Goes far beyond the end of the loaded products, so that the app asks for the next page.
  await page.mouse.wheel(0, 20_000);
  const path = `/feed/certified/${storeExamples.vast}`;
  await expect.poll(async () => (await market.requests("GET", path)).at(-1)?.query.page).toBe("2");
  // The very first request was sent before a choice was made, and shows the default order. It
  // proves that "lowprice" below comes from the filter.
  expect((await market.requests("GET", path))[0]?.query).toMatchObject({ sort_price: "newest" });
  // Takes the last two requests, of which the later one asks for page 2, and removes the page
  // number from both. What remains must be equal, or the second page would follow other criteria
  // than the first.
  const asked = (await market.requests("GET", path)).slice(-2).map(({ query: { page: _, ...query } }) => query);
  expect(asked[1]).toEqual(asked[0]);
  expect(asked[1]).toMatchObject({ sort_price: "lowprice", min: "100000.0", storefront: expect.any(String) });
});

test("opens a showcase on its own page, and lets the user switch to another showcase", async ({ page, market }) => {
  await open(page, storeExamples.ordinary, { tab: 1 });
  const rows = shown(page, "Etalase").getByRole("button");
  // Waits for the first row before reading, as `allTextContents` would return nothing from a list
  // that is still loading.
  const [one, other] = await rows
    .first()
    .waitFor()
    .then(() => rows.allTextContents());
  await rows.first().click();
  // On the showcase's page, the button with the name of the current showcase opens the list of the
  // others.
  await button(page, one ?? "").click();
  await page.getByRole("dialog").getByRole("button", { name: other }).click();
  await expect(button(page, other ?? "")).toBeVisible();
  // A reload clears what the page holds in memory, so the switch must have been kept elsewhere to
  // survive.
  await page.reload();
  await expect(button(page, other ?? "")).toBeVisible();
  await page
    .getByText(/^Cari di /)
    .or(page.getByPlaceholder(/^Cari di /))
    .click();
  await page.getByRole("searchbox").or(page.getByRole("textbox")).fill("konsol");
  await page.keyboard.press("Enter");
  // Polls the latest request, because earlier requests to `/feed` loaded the store and the
  // showcase without this search.
  await expect
    .poll(async () => (await market.requests("GET", "/feed")).at(-1)?.query)
    .toMatchObject({ search: "konsol", store_id: String(storeExamples.ordinary) });
  await expect(page.getByText("Produk dari toko Bagas")).toBeVisible();
});

test("shows “Toko Saya” to the seller of the store, but not to a guest", async ({ page, signIn }) => {
  await open(page, storeExamples.ordinary);
  // "Toko Saya" is absent from a page that hasn't loaded, too. The header must be there before its
  // absence says anything.
  await expect(head(page)).toBeVisible();
  await expect(page.getByText("Toko Saya")).toHaveCount(0);
  await signIn("penjual@velunda.test");
  await open(page, storeExamples.ordinary, { tab: 2 });
  await expect(page.getByRole("heading", { name: "Toko Saya" })).toBeVisible();
  // The reviews have to be visible first, as the missing "Membantu" button would otherwise prove
  // nothing.
  await expect(cards(page, "Rating").first()).toBeVisible();
  await expect(button(page, "Membantu")).toHaveCount(0);
});

test("offers the seller no chat with their own store", async ({ page, signIn }) => {
  const opening = { isCertified: true };
  await open(page, storeExamples.certified, opening);
  // A guest sees the chat button in this store, so its absence further down is due to the seller's
  // account and not to the store.
  await expect(head(page).getByRole("button", { name: "Chat" })).toBeVisible();
  // Looks up the owner in the sandbox's data, so the test follows when the example store gets
  // another owner.
  await signIn(createWorld().stores.get(storeExamples.certified)?.owner.email);
  await open(page, storeExamples.certified, opening);
  await expect(page.getByRole("heading", { name: "Toko Saya" })).toBeVisible();
  await expect(head(page).getByRole("button", { name: "Chat" })).toHaveCount(0);
});

test("removes a showcase that was deleted on another phone when the seller returns", async ({
  page,
  market,
  signIn,
}) => {
  const seller = "penjual@velunda.test";
  const { id, name } = showcaseOf(storeExamples.ordinary);
  await signIn(seller);
  await page.goto("/store-list-showcase");
  await expect(button(page, `Lainnya: ${name}`)).toBeVisible();
  // The deletion bypasses the open page, which still shows the showcase. Only the return to the
  // app gives it a reason to load the list again.
  await onAnotherPhone(market, ["DELETE", `/storefront/${id}`], undefined, seller);
  await returnToApp(page);
  await expect(button(page, `Lainnya: ${name}`)).toHaveCount(0);
});

test("reloads a store and its products with one tap after both have failed to load", async ({ page, market }) => {
  await market.rule({ method: "GET", path: "/feed/certified/detail/*", status: 500, times: 1 });
  // Both rules hold for one request each, so the repeated requests succeed. The one tap in the
  // products' panel must also bring back the header.
  await market.rule({ method: "GET", path: "/feed", status: 500, times: 1 });
  await open(page, storeExamples.ordinary);
  await shown(page, "Produk").getByRole("button", { name: "Coba Lagi" }).click();
  await expect(cards(page).first()).toBeVisible();
  await expect(head(page)).toBeVisible();
});

test("reports a store that is gone, closed today or no longer certified", async ({ page }) => {
  await open(page, 999);
  await expect(page.getByText("Toko tidak ditemukan.")).toBeVisible();
  // More than one button can have this name, and a tap needs a single match. This takes the last
  // one on the page.
  await button(page, "Kembali").last().click();
  await expect(page).toHaveURL(/\/$|navigation/);

  // The address claims that the store is certified, but the server knows better. The app must say
  // so and still show the products.
  await open(page, storeExamples.closedToday, { isCertified: true });
  await expect(page.getByText("Toko ini sudah tidak tersertifikasi.")).toBeVisible();
  await expect(head(page)).toContainText("Libur hari ini");
  await expect(cards(page).first()).toBeVisible();
  await head(page).getByRole("button").first().click();
  // `exact` keeps the header's "Libur hari ini" from matching.
  await expect(page.getByText("Libur", { exact: true })).toBeVisible();
  await head(page)
    .getByRole("button", { name: /rating/ })
    .click();
  await expect(tab(page, "Rating")).toHaveAttribute("aria-selected", "true");

  // a page that was opened by a link has no page of the store below it
  await page.goto(`/store-seller-info?storeId=${storeExamples.ordinary}`);
  // The tap therefore has to open the store's page itself, with the rating tab selected, instead
  // of returning to it.
  await button(page, /rating/).click();
  await expect(tab(page, "Rating")).toHaveAttribute("aria-selected", "true");
});

test("creates, changes and deletes a showcase", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/store-list-showcase");
  const menu = (name: string) => button(page, `Lainnya: ${name}`);
  await button(page, "Tambah Etalase").click();
  // Saves the empty form. Both missing entries must be reported at once, not one after the other.
  await button(page, "Simpan").click();
  await expect(page.getByText("Nama etalase wajib diisi.")).toBeVisible();
  await expect(page.getByText("Tambahkan foto etalase dulu ya.")).toBeVisible();
  // The spaces at both ends are intended: the requests checked below must contain the name as it
  // was typed.
  await page.getByRole("textbox", { name: "Nama Etalase" }).fill(" Barang langka ");
  await button(page, "Ganti foto").click();
  // Starts to listen before the tap and awaits the result after it. Listening only after the tap
  // could miss the event.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Upload Image").click();
  await (await chooser).setFiles("asset/icon/icon.png");
  await button(page, "Selesai").click();
  await page.getByRole("button", { name: "Silakan Pilih Produk" }).click();
  const wares = page.getByRole("dialog").getByRole("checkbox");
  await wares.nth(2).check();
  await wares.nth(0).check();
  await button(page, "Simpan (2)").click();

  const post = { method: "POST", path: "/storefront" };
  // The status is 200, so the app must recognize the refusal by `success`. The form has to keep
  // its selection for another try.
  await market.rule({ ...post, times: 1, status: 200, body: { success: false, message: "Nama sudah dipakai." } });
  await button(page, "Simpan").click();
  await expect(page.getByText("Nama sudah dipakai.")).toBeVisible();
  await expect(page.getByText("2 Produk Terpilih")).toBeVisible();
  // the server creates the showcase, but the app gets no response
  await market.rule({ ...post, delay: 300, drop: true, acts: true });
  // The response is held back for 300 ms, so the second tap comes while the first request is still
  // running.
  await button(page, "Simpan").dblclick();
  await expect(page.getByText("Etalase berhasil ditambahkan.")).toBeVisible();
  // Two requests in all: the refused one and one for the double tap. A third would mean that the
  // second tap, or a retry after the lost response, had sent the showcase again.
  expect((await market.requests("POST", "/storefront")).map(({ fields }) => fields.name)).toEqual([
    " Barang langka ",
    " Barang langka ",
  ]);

  await menu(" Barang langka ").click();
  await button(page, "Edit").click();
  await expect(page.getByText("2 Produk Terpilih")).toBeVisible();
  await page.getByRole("textbox", { name: "Nama Etalase" }).fill("Koleksi");
  // "back" asks whether to save the change
  await page.goBack();
  await expect(page.getByRole("dialog", { name: "Simpan perubahan di etalase ini?" })).toBeVisible();
  // A second "back" closes only the question. The form and the new name must remain, since
  // "Simpan" is tapped next.
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await button(page, "Simpan").click();
  await expect(menu("Koleksi")).toBeVisible();

  // Stops after the second tap on "Hapus" without waiting for the result, so that another deletion
  // can start meanwhile.
  const askToRemove = async (name: string) => {
    await menu(name).click();
    await button(page, "Hapus").click();
    await button(page, "Hapus").click();
  };
  const remove = async (name: string) => {
    await askToRemove(name);
    await expect(menu(name)).toBeHidden();
  };
  // without a response, the app checks whether the showcase still exists
  await market.rule({ method: "DELETE", path: "/storefront/*", drop: true, acts: true, times: 1 });
  // The server deletes the showcase but its response is lost, and the app must still report
  // success.
  await remove("Mouse");
  await expect(page.getByText("Etalase berhasil dihapus.")).toBeVisible();
  // a showcase can be deleted while another deletion is still running
  await market.rule({ method: "DELETE", path: "/storefront/*", delay: 3000, times: 1 });
  // This deletion takes 3 seconds. The rule is used up by it, so the next deletion is answered
  // without delay and overtakes it.
  await askToRemove("Diecast");
  await remove("Model Kit");
  await expect(menu("Diecast")).toBeHidden();
  // a showcase can be deleted even if its details fail to load
  await market.rule({ method: "GET", path: "/storefront/detail/*", status: 500 });
  await remove("Koleksi");
  // A list that failed to load would hide "Koleksi", too. Other showcases must still be there.
  await expect(page.getByRole("button", { name: /^Lainnya: / }).first()).toBeVisible();
});
