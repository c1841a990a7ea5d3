/*
 * Checks what the product page shows as the buyer moves around: while details load, after going
 * back, after a change made elsewhere, and for products that are missing or removed. Tests that
 * start from the wishlist fill it first and then tap a card, because the page can use what the
 * card already knew. Several tests delay an answer or change the market behind the page, then
 * check that the visible product is still the right one.
 */
import { wishFor } from "./anotherPhone";
import { expect, holdBack, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findProduct } from "./sandboxData";

/**
 * Without variants, a tap on the cart button sends the product straight away. Products of the
 * member's own store are left out.
 */
const goods = findProduct(({ game, stock, store, variants }) => !game && stock && store && !store.isOwn && !variants);
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const title = (page: Page) => page.getByRole("heading", { level: 1 });
/** The last cart button: the first is in the header. */
const addToCart = (page: Page) => button(page, "Keranjang").last();
const seller = (page: Page) => page.getByRole("region", { name: "Penjual" });

test("shows picture and name of a tapped card at once, and the rest later", async ({ page, market, signIn }) => {
  // The discount matters: the original price is used below as the sign that the full details have
  // arrived.
  const reduced = findProduct(({ id, discount, game, stock }) => id > 100 && discount && !game && stock);
  await wishFor(market, reduced.id);
  await signIn();
  // Holds the answer until the returned function is called. It has to be set up before the tap, or
  // the details could arrive too early.
  const answer = await holdBack(page, `**/feed/${reduced.id}`);
  await page.goto("/profile/wishlist");
  await button(page, reduced.title).first().click();

  // With the request still held, picture and name can come only from the tapped card. The missing
  // purchase button shows that the rest hasn't loaded.
  await expect(button(page, "Foto 1")).toBeVisible();
  await expect(title(page)).toHaveText(reduced.title);
  await expect(button(page, "Beli Sekarang")).toHaveCount(0);
  answer();
  await expect(page.getByText("Harga Awal:")).toBeVisible();
  await expect(button(page, "Beli Sekarang")).toBeVisible();
});

test("shows the right product after “back”, and adds that product to the cart", async ({ page, market, signIn }) => {
  await signIn();
  // Lists the product ids of all cart requests so far, in order. It is polled below because a
  // click doesn't wait for its request.
  const sold = async () => (await market.requests("POST", "/cart")).map(({ fields }) => fields.product_id);
  await page.goto(`/product?product_id=${goods.id}`);
  await page.getByRole("article").getByRole("button").first().click();
  // Wait until the address has changed; otherwise the id read next could still be that of goods.
  await expect(page).not.toHaveURL(new RegExp(`=${goods.id}$`));
  const similar = new URL(page.url()).searchParams.get("product_id") ?? "";
  const name = (await title(page).textContent()) ?? "";
  // Puts the seller's page on top, so that "back" has to restore the similar product and not the
  // first one.
  await seller(page).getByRole("button").first().click();
  await expect(page).toHaveURL(/store-seller-detail\?storeId=\d+&initialTabIndex=0/);

  await page.goBack();
  await expect(title(page)).toHaveText(name);
  await addToCart(page).click();
  await expect.poll(sold).toEqual([similar]);

  // a product that is closed before it has loaded must not change the product page below
  await market.rule({ method: "GET", path: "/feed/*", delay: 800 });
  await page.getByRole("article").getByRole("button").first().click();
  // The first tap closes the product that is still loading, the second the similar product, which
  // leaves goods.
  await button(page, "Kembali").click();
  await button(page, "Kembali").click();
  // Longer than the delay of 800 ms, so the closed product's answer has had time to arrive.
  await page.waitForTimeout(1000);
  await expect(title(page)).toHaveText(goods.title);
  await addToCart(page).click();
  // The second id proves that the cart button belongs to the visible product again, not to one
  // closed before.
  await expect.poll(sold).toEqual([similar, String(goods.id)]);
});

test("updates the heart on return when the wishlist was changed on another phone", async ({ page, market, signIn }) => {
  await wishFor(market, goods.id);
  await signIn();
  await page.goto("/profile/wishlist");
  await button(page, goods.title).first().click();
  const heart = button(page, "Wishlist").first();
  await expect(heart).toHaveAttribute("aria-pressed", "true");
  // The cart in the header leads away from the product, so that there is something to return from.
  await button(page, "Keranjang").first().click();
  // Calling wishFor a second time takes the wish back, so the heart has to be empty on return.
  await wishFor(market, goods.id);
  await page.goBack();
  await expect(heart).toHaveAttribute("aria-pressed", "false");
});

test("opens the variant from the wishlist, and shows the new details when another variant is chosen", async ({
  page,
  market,
  signIn,
}) => {
  // More than three pictures are needed, because choosing "Putih" has to move the gallery to the
  // third.
  const { id, title: name, variants } = findProduct(({ variants, pictures }) => variants && pictures.length > 3);
  await wishFor(market, id, variants?.combinations[0]?.id);
  await signIn();
  await page.goto("/profile/wishlist");
  await button(page, name).first().click();
  await expect(title(page)).toHaveText(`${name} - Hitam, Standar`);
  // The black variant has no reduced price, while the white one has 20% off. The original price
  // therefore shows whether the details follow the choice.
  await expect(page.getByText("Harga Awal:")).toBeHidden();

  await page.getByRole("button", { name: "Pilih Variant" }).click();
  const sheet = page.getByRole("dialog");
  await expect(sheet.getByRole("button", { name: "Hitam" })).toHaveAttribute("aria-pressed", "true");
  await sheet.getByRole("button", { name: "Putih" }).click();
  await expect(sheet).toContainText("20%");
  // "Back" closes just the sheet; the product stays open with the new variant.
  await page.goBack();
  await expect(title(page)).toHaveText(`${name} - Putih, Standar`);
  await expect(page.getByText("Harga Awal:")).toBeVisible();
  await expect(page.getByRole("img", { name: `3 dari ` })).toBeVisible();
});

test("offers a way to the home page when a product doesn't exist or a link is invalid", async ({ page }) => {
  await page.goto("/product?product_id=99999");
  await expect(page.getByRole("heading", { name: "Produk tidak ditemukan." })).toBeVisible();
  await button(page, "Tutup").last().click();
  // An address that ends in a slash is the home page.
  await expect(page).toHaveURL(/\/$/);

  // The id isn't a number, so this is an invalid link rather than a missing product, and the page
  // offers a different button.
  await page.goto("/product-account-item?product_id=tujuh");
  await button(page, "Kembali ke Home").click();
  await expect(page).toHaveURL(/\/$/);
});

test("closes the sheet with the variants when the product no longer exists", async ({ page, market }) => {
  const { id } = findProduct(({ variants }) => variants);
  await page.goto(`/product?product_id=${id}`);
  await page.getByText("Pilih Variant").click();
  await expect(page.getByRole("group", { name: "Warna" })).toBeVisible();
  // The product disappears while the sheet is open, and the page finds out when the buyer returns
  // to the app.
  await market.product(id, { isRemoved: true });
  await returnToApp(page);
  await expect(page.getByRole("heading", { name: "Produk tidak ditemukan." })).toBeVisible();
  await button(page, "Tutup").last().click();
  // Neither the message nor the sheet may remain, or it would cover the home page.
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(page).toHaveURL(/\/$/);
});

test("shows a game account from a product link, and says that its seller has no ratings", async ({ page }) => {
  // A seller without reviews is needed for the empty rating text at the end.
  const account = findProduct(({ game, store }) => game && store && !store.reviews && !store.isOwn);
  // The link uses the ordinary product route although this is a game product; it has to open all
  // the same.
  await page.goto(`/product?product_id=${account.id}`);
  await button(page, "Baca Selengkapnya").click();
  await page.getByRole("dialog").getByRole("button", { name: "Game" }).click();
  await expect(page).toHaveURL(/hobbies-category/);
  await page.goBack();
  await seller(page).getByText("Online").click();
  await expect(page.getByText("Belum ada data rating.")).toBeVisible();
});
