/*
 * Prints, for five phone widths, which vertically scrolling elements of the checkout page hold
 * contents wider than their box. The cart is filled before signing in, and the same measurement
 * then runs on the page and with two sheets open in turn.
 */
import type { Product } from "../sandbox/world/products";
import { fillCart, findProduct } from "./goods";
import { expect, type Page, test } from "./journey";

const isPlain = ({ game, variants, stock, minimumBuy, store }: Product) =>
  !game && !variants && stock > 11 && minimumBuy === 1 && (store?.owner.id ?? 0) > 2;
const first = findProduct(isPlain);
/**
 * Taken from another store, so that the checkout splits the cart and shows a second order.
 */
const second = findProduct((product) => isPlain(product) && product.store !== first.store);
/**
 * One pixel too much is enough: contents of 375 in a box of 360 give “375>360”.
 */
const wide = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll("*")]
      .filter((e) => {
        const s = getComputedStyle(e);
        return s.overflowY === "auto" && s.overflowX !== "hidden" && e.scrollWidth > e.clientWidth;
      })
      .map((e) => `${e.className.slice(0, 80)} ${e.scrollWidth}>${e.clientWidth}`),
  );
for (const width of [360, 375, 390, 393, 430])
  test(`w${width}`, async ({ page, market, signIn }) => {
    await page.setViewportSize({ width, height: width * 2 });
    await fillCart(market, { [first.id]: 2, [second.id]: 1 });
    await signIn();
    await page.goto("/cart/cart-checkout");
    await expect(page.getByRole("region", { name: "Pesanan 2" })).toBeVisible();
    console.log(width, "normal", await wide(page));
    // Makes contents that were skipped off screen take part in the layout, and so in the widths.
    await page.addStyleTag({ content: "* { content-visibility: visible !important }" });
    console.log(width, "old", await wide(page));
    await page.getByRole("button", { name: "Pilih Alamat Lain" }).click();
    await page.waitForTimeout(500);
    console.log(width, "sheet", await wide(page));
    await page.keyboard.press("Escape");
    await page.waitForTimeout(500);
    await page.getByRole("button", { name: "Pilih Pengiriman" }).first().click();
    await page.waitForTimeout(500);
    console.log(width, "sheet2", await wide(page));
  });
