/*
 * Checks the cart while the server is slow, refuses a change, loses an answer or has new prices
 * and stock. All tests share two products from different stores, chosen once from the sandbox
 * data, and fill the cart with requests from another phone before the buyer signs in. The grouped
 * tests start with two pieces of `first` and one of `second`, and the expected quantities and
 * totals count from there. Cart lines are found by product title, so a check stays with its
 * product when the line is drawn anew.
 */
import type { Product } from "../sandbox/world/products";
import { fillCart } from "./anotherPhone";
import { expect, holdBack, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findProduct } from "./sandboxData";
import { signInAs } from "./signInAs";

/**
 * The stock must be at least 12, because one test taps the quantity up from 2 to 12, and a minimum
 * of 1 lets others go down to a single piece. The last condition leaves out products without a
 * store and those of the owners 1 and 2.
 */
const isPlain = ({ game, variants, stock, minimumBuy, store }: Product) =>
  !game && !variants && stock > 11 && minimumBuy === 1 && (store?.owner.id ?? 0) > 2;
const first = findProduct(isPlain);
/**
 * The second store matters at the checkout, where the selected products are split into one order
 * for each store.
 */
const second = findProduct((product) => isPlain(product) && product.store !== first.store);

/**
 * Accepts anything that has `getByRole`, so the search can cover the whole page or a single cart
 * line.
 */
const button = (page: Pick<Page, "getByRole">, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });
const line = (page: Page, { title }: Product) => page.getByRole("article").filter({ hasText: title });
const quantity = (page: Page, product: Product) => line(page, product).getByRole("status", { name: "Jumlah" });
const choice = (page: Page, { title }: Product) => page.getByRole("checkbox", { name: title, exact: true });
/**
 * The Indonesian format separates thousands with dots: 1250000 becomes "Rp1.250.000".
 */
const rupiah = (amount: number) => `Rp${amount.toLocaleString("id-ID")}`;

test.describe("a cart with products from two stores", () => {
  test.beforeEach(async ({ market, signIn }) => {
    await fillCart(market, { [first.id]: 2, [second.id]: 1 });
    await signIn();
  });

  test("opens the checkout with the selected products, in the quantity on the screen", async ({ page, market }) => {
    await page.goto("/cart");
    const all = page.getByRole("checkbox", { name: "Pilih Semua", exact: true });
    await expect(all).toBeChecked();
    await choice(page, second).uncheck();
    await expect(all).not.toBeChecked();
    await button(line(page, second), "Wishlist").click();
    await expect(button(line(page, second), "Wishlist")).toHaveAttribute("aria-pressed", "true");

    // the buyer can tap "Beli" before the quantity is saved, and a double tap opens only one checkout
    await market.rule({ method: "POST", path: "/cart", delay: 2000 });
    await button(line(page, first), "Tambah").click();
    // The total for three pieces must appear although the server's answer takes two seconds.
    await expect(line(page, first)).toContainText(rupiah(3 * first.price));
    await button(page, "Beli").dblclick();
    await expect(page).toHaveURL(/\/cart\/cart-checkout$/);
    await expect(page.getByRole("region", { name: "Pesanan 1" })).toContainText(`3 x ${rupiah(first.price)}`);
    // Only the product of one store is selected, so there may be no second order.
    await expect(page.getByRole("region", { name: "Pesanan 2" })).toBeHidden();
    expect(await market.requests("GET", "/order/cart/checkout")).toHaveLength(1);

    await page.goBack();
    await all.uncheck();
  });

  test("shows each of ten quick taps within a frame, and sends the final quantity", async ({ page, market }) => {
    await page.goto("/cart");
    await market.rule({ method: "POST", path: "/cart", delay: 1000 });
    // Filling the cart has already sent POST requests to this path, so the later count leaves out
    // the earlier ones.
    const before = (await market.requests("POST", "/cart")).length;
    // The taps run inside the page, because clicks sent from the test would be too slow for one
    // per frame. Each tap waits for one frame and then reads the quantity, so a number that
    // depends on the server's answer, a second later, would come too late.
    const seen = await line(page, first).evaluate(async (card) => {
      const seen = [];
      for (let tap = 0; tap < 10; tap++) {
        card.querySelector<HTMLElement>("[aria-label=Tambah]")?.click();
        await new Promise(requestAnimationFrame);
        seen.push(card.querySelector("output")?.textContent);
      }
      return seen;
    });
    expect(seen).toEqual(["3", "4", "5", "6", "7", "8", "9", "10", "11", "12"]);

    const sent = async () => (await market.requests("POST", "/cart")).slice(before).map(({ fields }) => fields.qty);
    await expect.poll(async () => (await sent()).at(-1)).toBe("12");
    // Ten taps may cause two requests at most, as long as the last one carries the final quantity.
    expect((await sent()).length).toBeLessThan(3);
    // After the reload the 12 can only come from what the server has stored.
    await page.reload();
    await expect(quantity(page, first)).toHaveText("12");
  });

  test("keeps the last piece when the minus button is pressed too often", async ({ page }) => {
    await page.goto("/cart");
    const minus = button(line(page, first), "Kurangi");
    // The point is measured once and tapped without the locator, because at one piece "Hapus"
    // takes the place of "Kurangi". The four key presses and eight taps are more than the one step
    // from 2 to 1 needs, and none of the surplus may remove the line.
    const { x, y } = (await minus.boundingBox())!;
    await minus.focus();
    for (let press = 0; press < 4; press++) await page.keyboard.press("Enter");
    for (let tap = 0; tap < 8; tap++) {
      await page.touchscreen.tap(x + 5, y + 5);
      await page.waitForTimeout(250);
    }
    await expect(button(line(page, first), "Hapus")).toBeVisible();
    await expect(quantity(page, first)).toHaveText("1");
  });

  test("explains why the quantity can't grow, and shows the stock that is left", async ({ page, market }) => {
    await page.goto("/cart");
    await expect(quantity(page, first)).toHaveText("2");
    // The page still shows the old stock and price, so the next tap meets a server that has only
    // one piece left.
    await market.product(first.id, { stock: 1, price: first.price + 5000 });
    await button(line(page, first), "Tambah").click();
    await expect(page.getByText(/tinggal 1\. Kurangi/)).toBeVisible();
    await expect(line(page, first)).toContainText("Stok tinggal 1");
    // The quantity stays at 2 while the new price is taken over: 2 x (price + 5000) is 2 x price +
    // 10,000.
    await expect(line(page, first)).toContainText(rupiah(2 * first.price + 10_000));
    // Now the app knows the stock, and the same button gives a different message.
    await button(line(page, first), "Tambah").click();
    await expect(page.getByText("Tidak boleh lebih dari stock yang tersedia")).toBeVisible();

    await button(page, "Beli").click();
    await expect(page.getByRole("dialog")).toContainText("tinggal 1");
    await page.keyboard.press("Escape");
    // One piece fits the stock again, so the note disappears and the checkout opens.
    await button(line(page, first), "Kurangi").click();
    await expect(line(page, first).getByText("Stok tinggal 1")).toBeHidden();
    await button(page, "Beli").click();
    await expect(page).toHaveURL(/\/cart\/cart-checkout$/);
  });

  test("loads new prices when the buyer returns, and names later changes at the checkout", async ({ page, market }) => {
    await page.goto("/cart");
    await expect(line(page, first)).toContainText(rupiah(2 * first.price));
    await market.product(first.id, { price: first.price + 5000 });
    await returnToApp(page);
    await expect(line(page, first)).toContainText(rupiah(2 * first.price + 10_000));

    // These changes come after the last loading, so the cart on the screen still has the price
    // with 5000 added. The checkout must name the new price and the sold-out product, and still
    // open with what remains.
    await market.product(first.id, { price: first.price + 9000 });
    await market.product(second.id, { stock: 0 });
    await button(page, "Beli").click();
    const notice = `${second.title} sudah tidak tersedia. Harga ${first.title} berubah menjadi ${rupiah(first.price + 9000)}.`;
    await expect(page.getByText(notice)).toBeVisible();
    await expect(page).toHaveURL(/\/cart\/cart-checkout$/);
  });

  test("changes the wishlist heart at once, and changes it back after a refusal", async ({ page, market }) => {
    await page.goto("/cart");
    const heart = (isWished: boolean) =>
      line(page, second).getByRole("button", { name: "Wishlist", pressed: isWished });
    const path = `/wishlist/${second.id}`;
    const wishes = async () => (await market.requests("POST", path)).length;

    // before changing the wishlist, the app checks whether another phone has made the same change already
    const letLook = await holdBack(page, `**/feed/${second.id}`);
    // The double click has to count as one change. The heart must show it while the check on the
    // server is still held back.
    await heart(false).dblclick();
    await expect(heart(true)).toBeVisible();
    await market.product(second.id, { price: second.price + 5000 });
    // Raising the quantity brings new data for the same line, as the changed price shows, while
    // the server doesn't know of the wish yet. The heart must not fall back because of it.
    await button(line(page, second), "Tambah").click();
    await expect(line(page, second)).toContainText(rupiah(2 * second.price + 10_000));
    await expect(heart(true)).toBeVisible();
    letLook();
    await expect.poll(wishes).toBe(1);

    await market.rule({ method: "POST", path, status: 400, body: { success: false, message: "Belum bisa." } });
    const letRefuse = await holdBack(page, `**${path}`);
    // taps are ignored until the previous request has ended
    await expect(async () => {
      await heart(true).click({ timeout: 500 });
      await expect(heart(false)).toBeVisible({ timeout: 500 });
    }).toPass();
    // Until here the request was held back, so the changed heart could be seen. The refusal must
    // now restore the previous state.
    letRefuse();
    await expect(page.getByText("Belum bisa.")).toBeVisible();
    await expect(heart(true)).toBeVisible();
    expect(await wishes()).toBe(2);
  });

  test("removes cart lines, and updates the count on the cart button of the product page", async ({ page, market }) => {
    await page.goto(`/product?product_id=${first.id}`);
    // The button counts cart lines, not pieces: the cart holds three pieces in two lines.
    await expect(button(page, "Keranjang").first()).toHaveText("2");
    await button(page, "Keranjang").first().click();
    // The first request is lost before the server acts, so the line has to stay and can be removed
    // with a second attempt.
    await market.rule({ method: "DELETE", path: "/cart/*", times: 1, drop: true });
    await button(line(page, second), "Hapus").click();
    await expect(page.getByText(/^Koneksi terputus/)).toBeVisible();
    await expect(line(page, second)).toBeVisible();

    // the server removes the line, but the app gets no response
    await market.rule({ method: "DELETE", path: "/cart/*", times: 1, drop: true, acts: true });
    await button(line(page, second), "Hapus").dblclick();
    await expect(page.getByText("1 Produk telah dihapus")).toBeVisible();
    await expect(line(page, second)).toBeHidden();
    await page.goBack();
    // The product page was opened before the removal, so its count has to be brought up to date on
    // the way back.
    await expect(button(page, "Keranjang").first()).toHaveText("1");

    await button(page, "Keranjang").first().click();
    // the second tap of a double tap must not remove the last piece
    await button(line(page, first), "Kurangi").dblclick();
    await expect(quantity(page, first)).toHaveText("1");
    await button(line(page, first), "Hapus").click();
    await expect(page.getByText("Belum Ada Produk di Keranjang")).toBeVisible();
    await expect(button(page, "Beli")).toBeDisabled();
  });
});

test("lists unavailable products apart, and removes them with one tap", async ({ page, market, signIn }) => {
  await fillCart(market, { [first.id]: 1, [second.id]: 1 });
  // The two products become unavailable in different ways, one sold out and one taken off sale.
  // Both belong in the same list.
  await market.product(first.id, { stock: 0 });
  await market.product(second.id, { isRemoved: true });
  await signIn();
  await page.goto("/cart");
  const gone = page.getByRole("region", { name: "Tidak Bisa Diproses" });
  await expect(gone.getByRole("listitem")).toHaveCount(2);
  await expect(page.getByRole("checkbox", { name: "Pilih Semua", exact: true })).toBeDisabled();
  await expect(button(page, "Beli")).toBeDisabled();
  await button(gone, "Hapus (2)").click();
  await expect(page.getByText("Belum Ada Produk di Keranjang")).toBeVisible();
  // One tap must remove both with a single request, not with one for each product.
  expect(await market.requests("POST", "/cart/destroy/multiple")).toHaveLength(1);
});

test("asks a guest to sign in, and then shows their cart", async ({ page, market }) => {
  await fillCart(market, { [first.id]: 1 });
  await page.goto("/cart");
  // The test doesn't open the cart again after signing in, so the app itself has to lead the buyer
  // back to it.
  await button(page, "Masuk").click();
  await signInAs(page);
  await expect(line(page, first)).toBeVisible();
});
