/*
 * Drives the review form of finished orders as buyer and as seller, and the pages that list
 * received ratings. Each test signs in, opens a page, may set rules on `market` to refuse, delay
 * or drop a response, and then checks the visible text and, in some tests, the requests that
 * `market` recorded. The first three tests share one order, looked up when the module loads, and
 * each needs it to be unrated at its start. Buyers post their reviews to `/rating-user/buyer`,
 * sellers to `/rating-user/seller`.
 */
import { expect, type Page, test } from "./journey";
import { findOrder } from "./sandboxData";
import { tapAt } from "./tapAt";

const buyer = 1;
/**
 * Runs while the module loads. `findOrder` throws if nothing fits, so a change of the sandbox data
 * can stop every test here before it starts.
 */
const finished = findOrder(
  ({ order, state, isRated }) => order.buyer.id === buyer && state === "finished" && !isRated,
).part;

/**
 * Without `exact`, a name matches as a part of a longer one: "Rating" would also find "Rating 3".
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const words = (page: Page, who: string) =>
  page.getByRole("textbox", { name: `Tulis pengalamanmu bertransaksi dengan ${who} ini.` });
const openOrder = (page: Page, id: number, isPurchase: boolean) =>
  page.goto(`/transaction?transaction_id=${id}&is_purchase=${isPurchase}`);

test("keeps the draft of a review after a refusal or a reload, and sends it once", async ({ page, market, signIn }) => {
  await signIn();
  await openOrder(page, finished.id, true);
  await button(page, "4 bintang").click();

  const post = { method: "POST", path: "/rating-user/buyer" };
  // `times: 1` spends the refusal on the first POST, so the later one to the same path can
  // succeed.
  await market.rule({ ...post, times: 1, status: 422, body: { success: false, message: "Coba lagi nanti." } });
  await words(page, "seller").fill("Barangnya rusak.");
  await button(page, "Kirim").click();
  await expect(page.getByText("Coba lagi nanti.")).toBeVisible();
  // `last()` takes the latest match in the document, which dismisses the message. The form must
  // stay, since its text is checked next.
  await button(page, "Tutup").last().click();
  await expect(words(page, "seller")).toHaveValue("Barangnya rusak.");

  await words(page, "seller").fill("Ternyata bagus.");
  await button(page, "Upload foto").click();
  // Starts to listen before the click, or the event could be missed. It is not awaited yet,
  // because the chooser opens only after the click.
  const chooser = page.waitForEvent("filechooser");
  await button(page, "Upload Image").click();
  await (await chooser).setFiles("asset/icon/icon.png");
  await button(page, "Selesai").click();
  await expect(page.getByRole("img", { name: "Foto 1" })).toBeVisible();

  // the app ends while the form is open: the draft of the review is kept
  await page.waitForTimeout(600);
  // The reload discards what the page holds in memory, so the text and the photo seen below must
  // come from a stored draft.
  await page.reload();
  await button(page, "4 bintang").click();
  await expect(page.getByRole("dialog", { name: "Beri Ulasan ke Seller" })).toBeVisible();
  await expect(words(page, "seller")).toHaveValue("Ternyata bagus.");
  await expect(page.getByRole("img", { name: "Foto 1" })).toBeVisible();

  // The delay keeps the first POST open while the second click arrives. A form that sends on each
  // click would then send twice.
  await market.rule({ ...post, delay: 300 });
  await button(page, "Kirim").dblclick();
  await expect(page.getByText("Ulasan berhasil dikirim.")).toBeVisible();
  await expect(page.getByText("Beri Rating ke Seller")).toBeHidden();
  const sent = await market.requests("POST", post.path);
  // One refused request and one accepted request. A third would mean that the double click was
  // sent twice.
  expect(sent).toHaveLength(2);
  expect(sent[1]?.fields).toMatchObject({
    rate: "4",
    message: "Ternyata bagus.",
    invoice_store_id: String(finished.id),
  });

  // The public ratings of the store's owner show that the second text was stored, which the
  // success message alone does not prove.
  await page.goto(`/rating-user-view?user_id=${finished.store.owner.id}&is_purchase=true`);
  await expect(page.getByText("Ternyata bagus.")).toBeVisible();
});

test("keeps the review open if a double tap on a star closes the keyboard", async ({ page, market, signIn }) => {
  await signIn();
  await openOrder(page, finished.id, true);
  await button(page, "4 bintang").click();
  await words(page, "seller").fill("Barangnya bagus.");
  await page.evaluate(() => window.sandbox?.setKeyboardHeight(300));
  // Measured while the keyboard is up. Both taps use this spot, although the sheet moves between
  // them. `boundingBox()` gives null for an invisible element, and the destructuring would then
  // throw.
  const { x, y } = (await button(page, "5 bintang").last().boundingBox())!;
  const place = { x: x + 5, y: y + 5 };
  const first = await tapAt(page, place);
  // the sheet stands on the keyboard, and sinks below the finger
  await page.evaluate(() => window.sandbox?.setKeyboardHeight(0));
  await tapAt(page, place, first + 300);
  await button(page, "Kirim").click();
  await expect(page.getByText("Ulasan berhasil dikirim.")).toBeVisible();
  // An array in `toMatchObject` must also match in length, so this proves a single POST. Its rate
  // is 5 although the form was opened with 4 stars.
  expect(await market.requests("POST", "/rating-user/buyer")).toMatchObject([{ fields: { rate: "5" } }]);
});

test("confirms a review on the second try if it was saved without a response", async ({ page, market, signIn }) => {
  await signIn();
  await openOrder(page, finished.id, true);
  await button(page, "5 bintang").click();
  // `acts` lets the sandbox save the review while `drop` withholds the response, so the app cannot
  // know the result.
  await market.rule({ method: "POST", path: "/rating-user/buyer", drop: true, acts: true, times: 1 });
  // The first look at the review history fails as well, which leaves the first try uncertain. Both
  // rules are used up by then, and the second try gets normal responses.
  await market.rule({ method: "GET", path: "/feed/review/history/buyer", drop: true, times: 1 });
  await button(page, "Kirim").click();
  await expect(page.getByText(/belum tentu berhasil/)).toBeVisible();
  await button(page, "Kirim").click();
  await expect(page.getByText("Ulasan berhasil dikirim.")).toBeVisible();
  await expect(button(page, "Kirim")).toHaveCount(0);
});

test("lists the buyers whom the seller can rate, and filters the received ratings by stars", async ({
  page,
  market,
  signIn,
}) => {
  await signIn("penjual@velunda.test");
  await page.goto("/profile");
  await button(page, "Rating").click();
  await page.getByRole("tab", { name: "Penjual" }).click();
  const open = page.getByRole("tabpanel", { name: "Penjual" }).getByRole("group", { name: "Beri rating" });
  await expect(open.first()).toBeVisible();
  // `count()` does not wait, so the check above must see a group first. `open` is evaluated anew
  // at each use: with 3 groups here, 2 must remain after the rating.
  const left = await open.count();
  await open.first().getByRole("button", { name: "3 bintang" }).click();
  await expect(page.getByRole("heading", { name: "Beri Ulasan ke Buyer" })).toBeVisible();
  await button(page, "Kirim").click();
  await expect(open).toHaveCount(left - 1);
  await page.getByRole("tabpanel", { name: "Penjual" }).getByRole("button", { name: "Rating 3" }).first().click();
  await expect(page.getByRole("dialog", { name: "Ulasan Kamu" }).getByRole("article")).toBeVisible();
  await page.goBack();
  expect(await market.requests("POST", "/rating-user/seller")).toMatchObject([{ fields: { rate: "3", message: "" } }]);

  // Slows every load of the received ratings by a second, so the unfiltered list may still show
  // after "Terapkan". The check of the first stars retries until the filtered list is there.
  await market.rule({ method: "GET", path: "/rating-user/buyer", delay: 1_000 });
  await page.goto("/profile");
  await page.getByRole("button", { name: "rating)" }).click();
  await page.getByRole("tab", { name: "Penjual" }).click();
  const received = page.getByRole("tabpanel", { name: "Penjual" });
  await received.getByRole("button", { name: "Semua Rating" }).click();
  await page.getByRole("radio", { name: "1" }).click();
  await button(page, "Terapkan").click();
  const stars = received.getByRole("img", { name: /dari 5 bintang$/ });
  await expect(stars.first()).toHaveAccessibleName("1 dari 5 bintang");
  await received.getByRole("button", { name: "Membantu" }).first().click();
  await expect(received.getByRole("button", { name: "Membantu" }).first()).toHaveAttribute("aria-pressed", "true");
});

test("offers to reset a filter without results, and shows the profile of a member without ratings", async ({
  page,
  market,
  signIn,
}) => {
  const body = { success: true, data: { data: [] } };
  // The wildcard covers the ratings from buyers and from sellers. Without `times` the rule stays,
  // so the list is empty with and without a filter, and only the filter decides which message
  // appears.
  await market.rule({ method: "GET", path: "/rating-user/*", status: 200, body });
  await signIn();
  await page.goto("/rating-user-view");
  // Anchored at both ends, so any further text in the region fails the test.
  await expect(page.getByRole("region", { name: "Profil" })).toHaveText(/^Sekar Pembeli-0 Transaksi$/);
  const received = page.getByRole("tabpanel", { name: "Pembeli" });
  await expect(received.getByText("Oops, Belum Ada Rating")).toBeVisible();
  await received.getByRole("button", { name: "Semua Rating" }).click();
  await page.getByRole("radio", { name: "3" }).click();
  await button(page, "Terapkan").click();
  await expect(received.getByText("Tidak Ada yang Cocok")).toBeVisible();
  await received.getByRole("button", { name: "Reset" }).click();
  await expect(received.getByText("Oops, Belum Ada Rating")).toBeVisible();
});
