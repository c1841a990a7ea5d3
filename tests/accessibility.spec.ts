/*
 * Drives the app in a browser through Playwright and checks what people get who use a keyboard or
 * a screen reader: where the focus lands, what live regions say, and which names and descriptions
 * controls carry. Tests that depend on goods or on slow or failing responses arrange these through
 * `market` before the step that needs them. Where an announcement must appear in a region that
 * already exists, a test takes an element handle first, acts, and then reads the same node again.
 * Focus is checked after the element that had it has gone, or after a dialog has closed.
 */
import type { Locator } from "@playwright/test";
import type { Product } from "../sandbox/world/products";
import { fillCart } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";

/**
 * Needs nothing but `getByRole`, so a dialog or a cart line can take the place of the page and
 * narrow the search. The name must match in full: "Withdraw" doesn't find "Withdraw Balance".
 */
const button = (page: Pick<Page, "getByRole">, name: string) => page.getByRole("button", { name, exact: true });
/**
 * `contains` is also true for the element itself, so the focus may be on `place` or on anything
 * inside it. If a focused element is removed and nobody moves the focus, `document.activeElement`
 * becomes the body, and this fails. It polls because the focus may move a moment after the page
 * changes.
 */
const holdsFocus = (place: Locator) =>
  expect.poll(() => place.evaluate((element) => element.contains(document.activeElement))).toBe(true);

test("announces a failure, and keeps the focus on the page after a retry", async ({ page, market, signIn }) => {
  await signIn();
  // The delay leaves time to get hold of the alert while it is still empty.
  await market.rule({ method: "GET", path: "/wishlist", status: 500, delay: 2000 });
  await page.goto("/profile/wishlist");
  const main = page.getByRole("main", { name: "Wishlist" });
  // screen readers may miss new text if its region appears together with it
  const heard = await main.getByRole("alert", { includeHidden: true }).elementHandle();
  // A handle stays bound to one node, while a locator would search again. Finding this node empty
  // now and filled after the failure shows that the text went into a region that was already
  // there.
  expect(await heard?.textContent()).toBe("");
  await expect(main.getByRole("alert")).toContainText("Gagal Memuat");
  expect(await heard?.textContent()).toContain("Gagal Memuat");

  await market.post("reset");
  // The button that gets the focus here disappears with the retry, which is what puts the focus at
  // risk.
  await button(main, "Coba Lagi").focus();
  await page.keyboard.press("Enter");
  await expect(button(main, "Coba Lagi")).toBeHidden();
  await holdsFocus(main);
});

test("moves the focus from a removed cart line to its neighbour, and announces the removal", async ({
  page,
  market,
  signIn,
}) => {
  const isPlain = ({ game, variants, stock }: Product) => !game && !variants && stock > 2;
  // Without a store, the owner counts as 0 and the product is refused. So `first.store` is set,
  // and `isBeside` can't match two products merely because both lack a store.
  const first = findProduct((product) => isPlain(product) && (product.store?.owner.id ?? 0) > 2);
  const isBeside = (product: Product) => isPlain(product) && product.store === first.store && product !== first;
  const second = findProduct(isBeside);
  // Leaving out `second` gives three different ids. A repeated id would be a single key in the
  // object for `fillCart`, and the cart would have fewer than three lines.
  const third = findProduct((product) => isBeside(product) && product !== second);
  await fillCart(market, { [first.id]: 1, [second.id]: 1, [third.id]: 1 });
  await signIn();
  await page.goto("/cart");
  const lines = page.getByRole("article");
  await expect(lines).toHaveCount(3);
  const spoken = await page.locator("#root > [role=status]").elementHandle();
  // The middle line is the neighbour in both rounds below, and its text identifies it whatever its
  // index is by then.
  const middle = await lines.nth(1).textContent();
  for (const gone of [2, 0]) {
    await button(lines.nth(gone), "Hapus").press("Enter");
    // Compares the text of the whole line, so the line itself must have the focus; a button in it
    // would have only its own text.
    await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toBe(middle);
    expect(await spoken?.textContent()).toContain("1 Produk telah dihapus");
  }
  await expect(lines).toHaveCount(1);
});

test("moves the focus to a missing value, and to the next step after sending", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/consign");
  await page.getByLabel("Nama Produk").fill("Kartu Naga");
  await page.getByRole("button", { name: "Kategori Produk" }).click();
  await button(page, "Kartu Koleksi").click();
  await page.getByRole("button", { name: "Kartu Pokemon" }).click();
  await page.getByLabel("Berat").fill("100");
  await page.getByLabel("Stok").fill("1");
  const goOn = button(page, "Lanjut");
  // The price is the one value still left out, so the form must stay on this step and lead to it.
  await goOn.focus();
  await page.keyboard.press("Enter");
  await expect(button(page, "Atur Harga")).toBeFocused();
  await expect(button(page, "Atur Harga")).toHaveAccessibleDescription("Harga masih kosong");

  await page.getByRole("checkbox", { name: "Saya tidak tau harga" }).check();
  // Keeps the request open long enough to look at the waiting button and to press Enter a second
  // time.
  await market.rule({ method: "POST", path: "/product", delay: 1000 });
  await goOn.focus();
  await page.keyboard.press("Enter");
  await expect(goOn).toBeDisabled();
  // Playwright also counts `aria-disabled` as disabled. A button with the `disabled` attribute
  // can't be relied on to keep the focus, so both checks matter together.
  await expect(goOn).toBeFocused();
  // This press comes while the first request is still running and must not send another; the count
  // at the end of the test shows that.
  await page.keyboard.press("Enter");
  await expect(page.locator("[aria-current=step]")).toContainText("Foto Produk");
  await holdsFocus(page.locator("[data-step]"));
  expect(await market.requests("POST", "/product")).toHaveLength(1);
});

test("shows the open tab in the page title, and lets keyboard users skip to the menu", async ({ page }) => {
  await page.goto("/cart");
  // The cart was opened directly, so there is no earlier page of the app to return to, and the
  // button has to lead to Home.
  await button(page, "Kembali").click();
  await expect(page).toHaveTitle("Home");
  await page.keyboard.press("Tab");
  await expect(button(page, "Lompat ke menu")).toBeFocused();
  await page.keyboard.press("Enter");
  // After the skip, a single Tab must be enough to reach the menu entry that opens Explore.
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(page).toHaveTitle("Explore");
  await expect(page.getByRole("main", { name: "Explore" }).getByRole("heading", { level: 1 })).toHaveCount(1);
});

test("moves the focus to the tab that a push message opens", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/");
  await page.getByRole("button", { name: "Notifikasi" }).click();
  await expect(page.getByRole("heading", { name: "Notifikasi" })).toBeVisible();
  // The notifications are showing when the message is tapped, so the app has to leave them.
  // `index_feeds` leads to Explore, whose `main` element must have the focus itself, not something
  // inside it.
  await market.push({ when: "tap", data: { category: "index_feeds" } });
  await expect(page.getByRole("main", { name: "Explore" })).toBeFocused();
});

test("announces the result of a search", async ({ page }) => {
  await page.goto("/search");
  const search = page.getByRole("searchbox");
  await search.fill("kartu naga");
  await search.press("Enter");
  // Accepts "12 produk ditemukan" as well as "Lebih dari 12 produk ditemukan", but no other text
  // around it. Being attached is enough, since a message for screen readers needn't be visible.
  await expect(page.getByRole("status").filter({ hasText: /^(Lebih dari )?\d+ produk ditemukan$/ })).toBeAttached();
  await search.fill("tidak ada yang seperti ini");
  await search.press("Enter");
  await expect(page.getByRole("status").filter({ hasText: "Tidak ada produk yang cocok" })).toBeAttached();
});

test("keeps the focus in its section when the focused button goes away", async ({ page, market, signIn }) => {
  const goods = findProduct(
    ({ game, variants, stock, store }) => !game && !variants && stock > 2 && store && store.owner.id > 2,
  );
  await fillCart(market, { [goods.id]: 1 });
  await signIn();
  await page.goto("/cart");
  await button(page, "Beli").press("Enter");
  await button(page, "Pilih Pengiriman").press("Enter");
  await page.getByRole("dialog", { name: "Pilih Pengiriman" }).getByRole("button", { name: "Reguler" }).press("Enter");
  await page
    .getByRole("dialog", { name: "Pilih Kurir" })
    .getByRole("listitem")
    .first()
    .getByRole("button")
    .press("Enter");
  const parcel = page.getByRole("region", { name: "Pesanan 1" });
  // `:focus` is searched for inside the region, so any element of this order will do, but not the
  // body or another section.
  await expect(parcel.locator(":focus")).toBeAttached();
  const crate = parcel.getByRole("switch", { name: "Packing Kayu" });
  // Holds the response back for half a second, so that the loading state can be seen while the
  // switch must keep the focus.
  await market.rule({ method: "POST", path: "/order/cart/delivery", times: 1, delay: 500 });
  await crate.press("Space");
  await expect(parcel.getByText("Memuat")).toBeAttached();
  await expect(crate).toBeFocused();
  // `press` focuses its target before it sends the key, so the switch can pass the next check only
  // if closing the dialog gives the focus back.
  await page.getByRole("dialog", { name: "Pilih Pengiriman" }).press("Escape");
  await expect(crate).toBeFocused();

  await page.goto("/profile/withdraw");
  await button(page, "Withdraw Balance").press("Enter");
  await page.getByRole("radio", { name: /BCA/ }).press("Space");
  await button(page, "Withdraw").press("Enter");
  await expect(page.getByRole("textbox")).toBeFocused();
  // Goes to whatever has the focus, hence the check before it. No button follows: the sixth digit
  // is enough to send the withdrawal.
  await page.keyboard.type("123456");
  const balance = page.getByRole("region", { name: "Saldo" });
  await expect(balance).toContainText("Rp0");
  await expect(balance.locator(":focus")).toBeAttached();
});

test("tells screen readers about deadlines and active filters, without ticking seconds", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/");
  const home = page.getByRole("main", { name: "Home" });
  await expect(home.getByRole("heading", { level: 1 })).toHaveCount(1);
  const categories = home.getByRole("region", { name: "Kategori Produk" });
  await expect(button(categories, "Lihat Semua")).toHaveAccessibleDescription("Kategori Produk");
  const toPay = home.getByRole("button", { name: /^Segera Lakukan Pembayaran/ });
  // Allows a fixed time such as "05 Jan, 14:30", but not "14:30:59", because a space must follow
  // the minutes. With seconds, the name would change all the time.
  await expect(toPay).toHaveAccessibleName(/Batal Otomatis \d\d \w{3}, \d\d:\d\d Menunggu Pembayaran$/);

  await page.goto("/hobbies-category?category_id=50");
  await expect(page.getByRole("heading", { level: 1, name: "Kategori" })).toBeAttached();

  await page.goto("/search");
  await page.getByRole("searchbox").fill("kartu");
  await page.getByRole("searchbox").press("Enter");
  // Makes sure that the description is missing at first, so that its presence later comes from the
  // chosen filter.
  await expect(button(page, "Filter")).not.toHaveAccessibleDescription("Dipakai");
  await button(page, "Filter").press("Enter");
  await button(page, "BNIB").press("Enter");
  await button(page, "Tampilkan Produk").press("Enter");
  await expect(button(page, "Filter")).toHaveAccessibleDescription("Dipakai");
  await expect(button(page, "Filter")).toBeFocused();
});

test("highlights the open tab and hides the picture behind the balance in forced colours", async ({ page, signIn }) => {
  await page.emulateMedia({ forcedColors: "active" });
  await signIn();
  await page.goto("/");
  const lookOf = (place: Locator) =>
    place.evaluate((element) => {
      const { color, backgroundColor } = getComputedStyle(element);
      return { color, backgroundColor };
    });
  const home = button(page, "Home");
  // Paints a sample in the system colours for a selected item. `forced-color-adjust: none` stops
  // the browser from replacing them, and reading the sample back gives the values to compare with,
  // whatever palette is in use.
  const colours = "forced-color-adjust: none; color: HighlightText; background: Highlight";
  await page.evaluate(
    (style) => document.body.insertAdjacentHTML("beforeend", `<i style="${style}">Contoh</i>`),
    colours,
  );
  const chosen = await lookOf(page.getByText("Contoh"));
  expect(await lookOf(home)).toEqual(chosen);
  // Only the text colour is compared here, as the label may have no background of its own.
  expect(await lookOf(home.getByText("Home"))).toMatchObject({ color: chosen.color });

  await page.goto("/profile/withdraw");
  const balance = page.getByRole("region", { name: "Saldo" });
  // Waits for the balance first, because `toBeHidden` also passes when there is no picture yet.
  await expect(balance).toContainText("Rp2.500.000");
  await expect(balance.locator("img").first()).toBeHidden();
});

test("announces an explanation when it opens, and closes nothing else on Escape", async ({ page }) => {
  await page.goto("/kit?group=buttons");
  const label = button(page, "Biaya Lainnya");
  // Matches a live region only while a tooltip is in it. A count of 0 after Escape therefore means
  // that the tooltip is gone, even if the region stays.
  const spoken = page.locator("[aria-live]").filter({ has: page.getByRole("tooltip") });
  await label.press("Enter");
  await expect(spoken).toContainText("Biaya pengiriman barang");
  await page.keyboard.press("Escape");
  await expect(spoken).toHaveCount(0);
  await expect(label).toBeFocused();
});

test("hides the digits of a PIN from screen readers and password managers", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/profile/settings/security-landing/old-pin");
  const pin = page.getByRole("textbox", { name: "Masukkan Kode PIN Lama" });
  await pin.pressSequentially("13579");
  await expect(pin).toHaveValue("13579");
  // Asks the browser for its accessibility tree over the DevTools protocol, which works in
  // Chromium only.
  const { nodes } = await (await page.context().newCDPSession(page)).send("Accessibility.getFullAXTree");
  // Shows that the tree includes the field; otherwise, the missing digits would prove nothing.
  expect(JSON.stringify(nodes)).toContain("Masukkan Kode PIN Lama");
  expect(JSON.stringify(nodes)).not.toContain("13579");
  // browsers offer to save the content of a password field unless `autocomplete` has this value
  await expect(pin).toHaveAttribute("autocomplete", "one-time-code");
});

test("gives the focus to a tapped button on iPhones, too", async ({ page }) => {
  // Imitates iPhones, where a tap on a button or check box without a `tabindex` moves the focus to the element around
  // it.
  await page.addInitScript(() => {
    addEventListener("mousedown", (event) => {
      const tapped = event.target instanceof Element ? event.target.closest("button, input[type=checkbox]") : null;
      // The listener is on the window, so handlers further down have run by now, and a press they
      // have already prevented is left alone. As the button has no `tabindex` itself, `closest`
      // below finds an element around it.
      if (!tapped || tapped.hasAttribute("tabindex") || event.defaultPrevented) return;
      event.preventDefault();
      tapped.closest<HTMLElement>("[tabindex]")?.focus();
    });
  });
  await page.goto("/kit?group=buttons");
  await button(page, "Biaya Lainnya").tap();
  await expect(page.getByRole("tooltip")).toBeVisible();
  await page.getByRole("heading", { name: "InfoTip" }).tap();
  await expect(page.getByRole("tooltip")).toBeHidden();

  const info = page.getByRole("button", { name: /^Info / }).first();
  await info.tap();
  await page.getByRole("dialog").getByRole("button").last().tap();
  await expect(info).toBeFocused();
});

test("grows a text field with its text on older iPhones, too", async ({ page }) => {
  // before iOS 26.2, a text field can't grow by itself (`field-sizing`)
  await page.addInitScript(() => {
    // Makes the app believe that the browser lacks `field-sizing`, while any other condition
    // counts as supported. The style added below takes the ability away from the browser as well;
    // without it, the field could grow by itself and hide a broken fallback.
    CSS.supports = (condition: string) => !condition.includes("field-sizing");
  });
  await page.goto("/kit?group=fields");
  await page.addStyleTag({ content: "textarea { field-sizing: fixed !important }" });
  const field = page.getByLabel("Deskripsi");
  const height = () => field.evaluate((element) => element.clientHeight);
  const least = await height();
  await field.fill("satu\ndua\ntiga\nempat\nlima");
  // All five lines must fit without scrolling; one pixel is allowed for rounding.
  expect(await field.evaluate((element) => element.scrollHeight - element.clientHeight)).toBeLessThan(2);
  await field.fill("satu");
  // The field must shrink again, too, which a fallback that only ever adds height would fail.
  expect(await height()).toBe(least);
});

test("announces the total when a top-up is chosen", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/topup-pulsa-checkout");
  await page.getByLabel("Nomor HP").fill("081234567890");
  // Before a choice, the total is just a dash. The handle is needed because this filter no longer
  // matches once the amount is there.
  const total = await page.locator("[aria-live]").filter({ hasText: /^-$/ }).elementHandle();
  await page.getByRole("button", { name: "Pulsa 25.000" }).press("Enter");
  // The total is 1.000 more than the amount in the button's name, so it can't simply be taken from
  // there.
  await expect.poll(() => total?.textContent()).toBe("Rp26.000");
});

test("offers a button to go through a guide without swiping, and announces the next step", async ({ page, signIn }) => {
  await signIn("penjual@velunda.test");
  await page.goto("/need-response");
  await page.getByRole("button", { name: /^Segera Kirim & Input Resi Kartu/ }).press("Enter");
  const guide = page.getByRole("dialog", { name: "Panduan Pengiriman Barang" });
  const spoken = guide.locator("[aria-live]");
  await expect(spoken).toContainText("Print Label Pengiriman");
  await button(guide, "Langkah berikutnya").press("Enter");
  await expect(spoken).toContainText("Tempelkan Label");
  // The button must still be there after the first step, and the same live region has to announce
  // each step.
  await button(guide, "Langkah berikutnya").press("Enter");
  await expect(spoken).toContainText("Kirim Barang ke Gerai Terdekat");
});
