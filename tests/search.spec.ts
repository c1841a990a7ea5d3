/*
 * Exercises the product search: recent searches, suggested categories, the filter, slow or failed
 * loads, and signing in while results are open. The tests enter through `/search` or from
 * `/feeds`, submit words with Enter, and judge the outcome by the product cards. Rules on `market`
 * delay, drop or refuse single calls, and its record of requests shows what was really asked. Many
 * steps go back or reload, since words, results and filters have to survive some moves and not
 * others.
 */
import { expect, type Page, test } from "./journey";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * Has no name, so just one search box may be on the page when it is used. Playwright's actions
 * refuse several matches.
 */
const field = (page: Page) => page.getByRole("searchbox");
const cards = (page: Page) => page.getByRole("article");
/**
 * `fill` replaces the whole text, so a second search does not append to the first.
 */
async function search(page: Page, words: string) {
  await field(page).fill(words);
  await field(page).press("Enter");
}

test("lets a guest find trading cards up to Rp500.000 in Bandung", async ({ page }) => {
  await page.goto("/feeds");
  await page.getByRole("button", { name: "Cari di Velunda" }).click();
  await search(page, "kartu");
  await page.getByRole("button", { name: "Filter" }).click();
  await page.getByPlaceholder("Tertinggi").fill("500000");
  await page.getByRole("button", { name: "Lihat Semua" }).click();
  await page.getByRole("searchbox", { name: "Cari Lokasi" }).fill("bandung");
  await page.getByRole("checkbox", { name: "Bandung", exact: true }).click();
  await page.getByRole("button", { name: "Simpan" }).click();
  await page.getByRole("button", { name: "Tampilkan Produk" }).click();

  await expect(page.getByRole("dialog")).toHaveCount(0);
  // Needed before the loop: `allInnerTexts()` does not wait, and an empty list would pass without
  // checking a single card.
  await expect(cards(page).first()).toBeVisible();
  for (const text of await cards(page).allInnerTexts()) {
    expect(text).toMatch(/kartu/i);
    expect(text).toContain("Bandung");
    // "Rp475.000" yields "475.000" and then 475000. A card without a price becomes NaN, which
    // fails the comparison instead of slipping through.
    expect(Number(/Rp([\d.]+)/.exec(text)?.[1]?.replaceAll(".", ""))).toBeLessThanOrEqual(500_000);
  }

  const found = await cards(page).first().innerText();
  await cards(page).first().getByRole("button").click();
  await expect(page).toHaveURL(/product\?product_id=/);
  await page.goBack();
  // `found` was read as inner text, so the comparison has to use it as well. The default,
  // `textContent`, can differ in line breaks and hidden text.
  await expect(cards(page).first()).toHaveText(found, { useInnerText: true });
  await page.goBack();
  await expect(page.getByText("Pencarian Populer")).toBeVisible();
  await expect(field(page)).toHaveValue("");
  await page.goBack();
  await expect(page).toHaveURL(/feeds$/);
});

test("searches for HTML tags and symbols as plain text, also from the recent searches", async ({ page, market }) => {
  // `&`, `%` and `#` have a meaning in a URL, and `<b>` would disappear if it were rendered as
  // HTML. The last part adds 60 × 7 = 420 letters without a space.
  const odd = `🐉 <b>naga</b> & 100% #1 ${"panjang".repeat(60)}`;
  await page.goto("/search");
  await search(page, odd);
  await expect(page.getByText("Produk tidak ditemukan", { exact: true })).toBeVisible();
  // Takes the latest request, and compares the decoded query with the typed text.
  expect((await market.requests("GET", "/feed")).at(-1)?.query.search).toBe(odd);
  await page.getByRole("button", { name: "Hapus pencarian" }).click();
  await expect(field(page)).toBeFocused();

  await page.reload();
  // `exact` matters here, because the delete button's name, "Hapus " plus the text, contains the
  // same words.
  await page.getByRole("button", { name: odd, exact: true }).click();
  await expect(field(page)).toHaveValue(odd);
  await page.getByRole("button", { name: "Kembali" }).click();
  await page.getByRole("button", { name: `Hapus ${odd}` }).click();
  await expect(page.getByRole("button", { name: odd })).toHaveCount(0);
});

test("deletes one recent search for a double tap, not the next search as well", async ({ page }) => {
  await page.goto("/search");
  for (const text of ["naga", "rubah"]) {
    await search(page, text);
    await page.getByRole("button", { name: "Hapus pencarian" }).click();
  }
  await page.reload();
  // Measured once, because both taps must hit the same spot, even if another entry has moved
  // there.
  const { x, y } = (await page.getByRole("button", { name: "Hapus naga" }).boundingBox())!;
  await page.touchscreen.tap(x + 15, y + 15);
  // The second tap has to wait until the entry is gone; otherwise it would only hit the same
  // button again.
  await expect(page.getByRole("button", { name: "Hapus naga" })).toHaveCount(0);
  await page.touchscreen.tap(x + 15, y + 15);
  await expect(page.getByRole("button", { name: "Hapus rubah" })).toBeVisible();
});

test("searches on Enter while a word is being composed, unless Enter accepts the word", async ({ page }) => {
  await page.goto("/search");
  await field(page).fill("kartu");
  const pressEnter = (keyCode: number) =>
    field(page).evaluate((input, code) => {
      // The event is built by hand because `press()` cannot set `isComposing` or the key code.
      // `bubbles` lets handlers on parent elements receive it.
      const key = { key: "Enter", keyCode: code, isComposing: true, bubbles: true };
      input.dispatchEvent(new KeyboardEvent("keydown", key));
    }, keyCode);
  // Browsers report 229 for a key that the input method handles itself, so this Enter accepts the
  // word and must not search. The field keeps the focus as a sign of that.
  await pressEnter(229);
  await expect(field(page)).toBeFocused();
  // Still marked as composing, but with Enter's own code. An app that looked at `isComposing`
  // alone would ignore it.
  await pressEnter(13);
  await expect(cards(page).first()).toBeVisible();
});

test("suggests categories while typing, and keeps the typed text after opening a category", async ({ page }) => {
  const categories = page.getByRole("list", { name: "Kategori" });
  await page.goto("/search");
  await field(page).pressSequentially("pok");
  await categories.getByRole("button", { name: "Kartu Pokemon" }).click();
  await expect(page).toHaveURL(/hobbies-category/);
  await page.goBack();
  await expect(field(page)).toHaveValue("pok");
  await page.getByRole("button", { name: "Hapus pencarian" }).click();
  await expect(categories).toHaveCount(0);
});

test("shows the results of the newest search, even if an older search is still loading", async ({ page, market }) => {
  // Only the first search, "kartu", is held back by 1.5 seconds, so "konsol" gets its answer
  // first.
  await market.rule({ method: "GET", path: "/feed", times: 1, delay: 1500 });
  await page.goto("/search");
  await search(page, "kartu");
  await search(page, "konsol");
  await expect(cards(page).first()).toContainText(/konsol/i);
  // Longer than the delay of 1500 ms, so the older answer is due by now. The repeated check shows
  // that it did not replace the newer results.
  await page.waitForTimeout(1600);
  await expect(cards(page).first()).toContainText(/konsol/i);
});

test("offers a retry when a search gets no response", async ({ page, market }) => {
  await page.goto("/search?initial_search=kartu");
  await expect(field(page)).toHaveValue("kartu");
  // Set once the page shows its initial words, so that the drop is meant for the search that Enter
  // starts.
  await market.rule({ method: "GET", path: "/feed", times: 1, drop: true });
  await field(page).press("Enter");
  await expect(page.getByText("Gagal Memuat")).toBeVisible();
  await page.getByRole("button", { name: "Coba Lagi" }).click();
  await expect(cards(page).first()).toContainText(/kartu/i);
});

test("shows the active filter in its sheet, and opens another search page without a filter", async ({ page }) => {
  const sheet = page.getByRole("dialog");
  const openFilter = () => page.getByRole("button", { name: "Filter" }).click();
  await page.goto("/feeds");
  await page.getByRole("button", { name: "Cari di Velunda" }).click();
  await search(page, "konsol");
  await openFilter();
  await sheet.getByPlaceholder("Tertinggi").fill("900000");
  await sheet.getByRole("button", { name: "Tampilkan Produk" }).click();
  await expect(sheet).toHaveCount(0);

  await openFilter();
  await sheet.getByPlaceholder("Tertinggi").fill("1000");
  await page.keyboard.press("Escape");
  await openFilter();
  // The 1000 typed before Escape was never applied, so the sheet must return to the active 900000,
  // shown with a dot.
  await expect(sheet.getByPlaceholder("Tertinggi")).toHaveValue("900.000");
  await expect(sheet.getByRole("button", { name: "Reset" })).toBeVisible();
  await page.keyboard.press("Escape");

  // opens a second search from a product, above the first search
  await cards(page).first().getByRole("button").first().click();
  await expect(page.getByText("Produk Serupa")).toBeVisible();
  await cards(page).first().getByRole("button").first().click();
  await page.getByRole("button", { name: /^Cari di/ }).click();
  await search(page, "kartu");
  await expect(cards(page).first()).toContainText(/kartu/i);
  await openFilter();
  // The second search page sits above the first one in the history, and must not inherit its price
  // limit.
  await expect(sheet.getByPlaceholder("Tertinggi")).toHaveValue("");
  await expect(sheet.getByRole("button", { name: "Reset" })).toHaveCount(0);
});

test("keeps the results of a search when a guest signs in", async ({ page, market }) => {
  await page.goto("/search");
  await search(page, "konsol");
  await expect(cards(page).first()).toContainText(/konsol/i);
  await page.getByRole("button", { name: "Profil" }).click();
  await signInAs(page);
  // Waits for a request that follows the sign-in. Without it, the next check could pass on the
  // page as it was before.
  await expect.poll(async () => (await market.requests("GET", "/profile")).length).toBeGreaterThan(0);
  await expect(cards(page).first()).toContainText(/konsol/i);
  // One request in total: the results were kept and not loaded again.
  expect(await market.requests("GET", "/feed")).toHaveLength(1);
});

test("keeps the results of a search when the session expires", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/search");
  await search(page, "konsol");
  await expect(cards(page).first()).toContainText(/konsol/i);
  await market.rule({ method: "GET", path: "/wishlist*", ...sessionEnded });
  await page.getByRole("button", { name: "Wishlist" }).click();
  await signInAs(page);
  await expect(page.getByRole("heading", { name: "Wishlist" })).toBeVisible();
  await page.goBack();
  await expect(cards(page).first()).toContainText(/konsol/i);
});

test("shows suggestions if another member signs in, and searches again on Enter", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/search");
  // The search itself meets the expired session, so no results exist when the sign-in opens.
  await market.rule({ method: "GET", path: "/feed", ...sessionEnded });
  await search(page, "konsol");
  await page.getByRole("button", { name: "Masuk", exact: true }).click();
  await signInAs(page, "penjual@velunda.test");
  await expect(page.getByText("Pencarian Populer")).toBeVisible();
  // Nothing is typed again. The field must still hold "konsol" for the other member.
  await field(page).press("Enter");
  await expect(cards(page).first()).toContainText(/konsol/i);
});
