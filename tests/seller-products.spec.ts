/*
 * Drives the app in a browser page as a seller would, and checks how products, stock and price
 * offers react to slow, refused, lost or outside changes. A test picks its product or order from
 * the sandbox data by a condition, signs in, and then works through the small locator helpers
 * below. The `market` fixture is the other side of the journey: it changes data on the server,
 * sets rules for its answers, and lists the requests that reached it. The order matters: a rule
 * has to be set before the tap that triggers the request. Results are read from the visible cards
 * and sheets, and in several tests also from the list of requests.
 */
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findConsignment, findOrder } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";
import { swipe } from "./swipe";

// tall enough to show the cards of these journeys without scrolling
test.use({ viewport: { width: 360, height: 4_000 } });

const seller = "penjual@velunda.test";
/**
 * Looks inside the navigation "Menu utama", so a button with the same name elsewhere on the page
 * can't match.
 */
const tab = (page: Page, name: string) =>
  page.getByRole("navigation", { name: "Menu utama" }).getByRole("button", { name });
/**
 * `exact` counts for strings, so "Tolak" doesn't match "Tolak Penawaran", and "Hapus" doesn't
 * match "Hapus Produk". Playwright ignores it for regular expressions, which serve here for labels
 * with a changing part, such as a count.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });
/**
 * Finds a card by the product's title. The text matches as a part and regardless of case, so a
 * product whose title is contained in another title would find both cards.
 */
const card = (page: Page, { product }: ReturnType<typeof findConsignment>) =>
  page.getByRole("article").filter({ hasText: product.title });
const sheet = (page: Page, name: string) => page.getByRole("dialog", { name });

test.describe("the tab Consign", () => {
  test("opens the seller's products, and updates all numbers on return", async ({ page, market, signIn }) => {
    const draft = findConsignment(({ status }) => status === "draft");
    // The order has to belong to the same store as the draft. Otherwise finishing it would not
    // change the balance that is compared at the end.
    const sale = findOrder(({ part, state }) => part.store.id === draft.store.id && state === "arrived");
    await signIn(seller);
    await page.goto("/");
    await tab(page, "Consign").click();
    const balance = page.getByRole("button", { name: /^Saldo/ });
    const before = await balance.innerText();
    // The number in the label is the count of drafts: 3 before the deletion, and 2 after the
    // return to the tab.
    await button(page, /^Draft Produk 3/).click();
    await card(page, draft)
      .getByRole("button", { name: /^Lainnya/ })
      .click();
    await button(page, "Hapus Produk").click();
    await button(page, "Hapus").click();
    await expect(page.getByRole("dialog")).toHaveCount(0);
    await expect(card(page, draft)).toHaveCount(0);
    await market.order(sale.part.id, "finished");
    // Reads the seller's store outside of the page, so that the rule below can return complete
    // store data with one changed number. As the rule is set after the tab was opened, 987 can
    // only appear if the app asks for the store again.
    const store = await onAnotherPhone(market, ["GET", "/store"], undefined, seller);
    await market.rule({ method: "GET", path: "/store", body: { success: true, data: { ...store, total_rate: 987 } } });
    await page.goBack();
    await expect(button(page, /\(987 rating\)/)).toBeVisible();
    await expect(button(page, /^Draft Produk 2/)).toBeVisible();
    // `before` was read with `innerText`, so the comparison has to use it too. With the default
    // `textContent`, a mere difference in how the text is read could pass for a new balance.
    await expect(balance).not.toHaveText(before, { useInnerText: true });
  });

  test("shows a balance that has changed since the app was opened", async ({ page, market, signIn }) => {
    const sale = findOrder(({ part, state }) => part.store.owner.id === 2 && state === "arrived");
    await signIn(seller);
    // Starts to wait before the page is opened, because a response that arrives earlier would be
    // missed. Together with `finished()` it ensures that the app has received the old balance
    // before the order is finished.
    const profile = page.waitForResponse(/\/profile$/);
    await page.goto("/");
    await (await profile).finished();
    await market.order(sale.part.id, "finished");
    const { balance } = await onAnotherPhone(market, ["GET", "/profile"], undefined, seller);
    await tab(page, "Consign").click();
    // The expected label is built from the server's new balance in Indonesian notation: 1250000
    // becomes "Saldo Rp1.250.000".
    await expect(button(page, `Saldo Rp${Number(balance).toLocaleString("id-ID")}`)).toBeVisible();
  });

  test("leads a member without a store to the registration, and asks a guest to sign in", async ({ page, signIn }) => {
    await signIn();
    await page.goto("/");
    await tab(page, "Consign").click();
    await button(page, /^Daftar Produk/).click();
    await button(page, "Daftar Sebagai Seller").click();
    await expect(page).toHaveURL(/register-store/);

    await page.goto("/profile/settings");
    await button(page, "Log Out").click();
    // The button in the sheet has the same name as the one on the page, so it is looked up within
    // the dialog.
    await sheet(page, "Log Out?").getByRole("button", { name: "Log Out" }).click();
    await button(page, "Skip").click();
    await tab(page, "Consign").click();
    await expect(page).toHaveURL(/auth/);
  });
});

test.describe("a change of the stock", () => {
  // The tests below take up to three pieces away, so the stock has to be at least 3: with 3
  // pieces, the longest chain ends at 0.
  const sold = findConsignment(({ status, product }) => status === "approve" && product.stock > 2);
  const path = `/product/update_stock/${sold.product.id}`;

  // Leaves each test with the stock sheet open and "Kurangi" pressed once, but nothing sent. A
  // test can therefore still set its rules for the POST before it presses "Update Stok".
  test.beforeEach(async ({ page, signIn }) => {
    await signIn(seller);
    await page.goto("/list-product");
    await card(page, sold)
      .getByRole("button", { name: /^Lainnya/ })
      .click();
    await button(page, "Edit Stok").click();
    await button(page, "Kurangi").click();
  });

  test("is sent once, and appears in the list when the server confirms it", async ({ page, market }) => {
    // The delay keeps the first request open while the second tap of the double click lands. This
    // is the moment in which a second request could slip out.
    await market.rule({ method: "POST", path, delay: 500 });
    await button(page, "Update Stok").dblclick();
    await expect(sheet(page, "Edit Stok")).toHaveCount(0);
    await expect(card(page, sold)).toContainText(`Stok: ${sold.product.stock - 1}`);
    // the card's menu keeps the focus, although the card has moved in the list
    await expect(card(page, sold).getByRole("button", { name: /^Lainnya/ })).toBeFocused();
    expect(await market.requests("POST", path)).toHaveLength(1);
  });

  test("stays in its sheet when the server refuses it", async ({ page, market }) => {
    const refusal = { success: false, message: "Stok sedang dipesan." };
    // The delay leaves time to press "back" while the request is still open.
    await market.rule({ method: "POST", path, status: 422, delay: 500, body: refusal });
    await button(page, "Update Stok").click();
    await page.goBack(); // "back" is blocked until the response arrives
    await expect(page.getByText("Stok sedang dipesan.")).toBeVisible();
    await button(page, "Tutup").last().click();
    // The sheet is still open after the refusal and keeps the reduced number: with a stock of 5,
    // the field still shows 4.
    await expect(sheet(page, "Edit Stok").getByLabel("Jumlah")).toHaveText(String(sold.product.stock - 1));
  });

  test("is saved and shown even without a response", async ({ page, market }) => {
    // `acts` lets the server carry out the change, while `drop` withholds its response. The single
    // POST counted below shows that the app learned of the success without sending the change
    // again.
    await market.rule({ method: "POST", path, drop: true, acts: true });
    await button(page, "Update Stok").click();
    await expect(page.getByText("Perubahan berhasil disimpan.")).toBeVisible();
    await expect(card(page, sold)).toContainText(`Stok: ${sold.product.stock - 1}`);
    expect(await market.requests("POST", path)).toHaveLength(1);
  });

  test("starts from the stock that is left after new orders", async ({ page, market }) => {
    const { id, stock } = sold.product;
    // With a stock of 5, the server now has 4. After the push message the open sheet has to show
    // 3, as the one piece taken away earlier is subtracted from the new stock.
    await market.product(id, { stock: stock - 1 });
    await market.push({ when: "foreground", data: { category: "new_order_seller" } });
    await expect(page.getByLabel("Jumlah")).toHaveText(String(stock - 2));
    await market.product(id, { stock: stock - 2 }); // the app gets no push message about this order
    await button(page, "Update Stok").click();
    // Continuing with 5: the sheet showed 3, but the server had silently dropped to 3 as well. The
    // result has to be 2, so the app saves the difference of one piece and not the number on
    // display.
    await expect(card(page, sold)).toContainText(`Stok: ${stock - 3}`);
  });

  test("appears in the list also if the session expires while it is being sent", async ({ page, market }) => {
    await market.rule({ method: "POST", path, ...sessionEnded });
    await button(page, "Update Stok").click();
    await signInAs(page, seller);
    // The change has to be sent again by hand after signing in. The list then shows one piece
    // less, not two, although the button was pressed twice.
    await button(page, "Update Stok").click();
    await expect(card(page, sold)).toContainText(`Stok: ${sold.product.stock - 1}`);
  });

  test("closes its sheet and renews the list when the outcome is unknown", async ({ page, market }) => {
    await market.rule({ method: "POST", path, drop: true, acts: true });
    // the app can read the stock before the change, but not afterwards
    await market.rule({ method: "GET", path: `/product/${sold.product.id}`, times: 1 });
    // The rule above covers a single read, so this one takes over from the second read on. The app
    // then has no way to learn from the product whether its change was saved.
    await market.rule({ method: "GET", path: `/product/${sold.product.id}`, drop: true });
    await button(page, "Update Stok").click();
    await expect(page.getByText(/Cek dulu sebelum coba lagi/)).toBeVisible();
    await expect(sheet(page, "Edit Stok")).toHaveCount(0);
    // The server did save the change, and the renewed list shows it although reading the single
    // product fails.
    await expect(card(page, sold)).toContainText(`Stok: ${sold.product.stock - 1}`);
  });
});

test("offers the current stock for a change, not the older stock from the list", async ({ page, market, signIn }) => {
  const { product } = findConsignment(({ status, product }) => status === "approve" && product.stock > 2);
  await signIn(seller);
  await page.goto("/list-product");
  const menu = page.getByRole("button", { name: `Lainnya: ${product.title}` });
  // Waits until the list is loaded with the old stock. If the stock changed earlier, the list
  // would already be up to date and the test would prove nothing.
  await expect(menu).toBeVisible();
  await market.product(product.id, { stock: product.stock - 1 });
  await menu.click();
  await button(page, "Edit Stok").click();
  await expect(sheet(page, "Edit Stok").getByLabel("Jumlah")).toHaveText(String(product.stock - 1));
  // The current stock is also the upper limit: if the list was loaded with 5 and the server now
  // has 4, the sheet starts at 4 and can't go higher.
  await expect(button(page, "Tambah")).toBeDisabled();
});

test("cancels the request for the previous filter when another filter is chosen", async ({ page, market, signIn }) => {
  const rejected = findConsignment(({ status }) => status === "decline");
  const expired = findConsignment(({ status }) => status === "expired");
  await signIn(seller);
  await page.goto("/status-product");
  await expect(card(page, expired)).toHaveCount(1);
  // One second is enough for the tap on "Ditolak" to come while the request for the expired
  // products is still open.
  await market.rule({ method: "GET", path: "/product/status/expired", delay: 1_000 });
  // Listens before the taps, since the event could otherwise fire unnoticed. Playwright also
  // reports a request that the page aborts as `requestfailed`.
  const givenUp = page.waitForEvent("requestfailed", (request) => request.url().includes("/status/expired"));
  await button(page, "Expired").click();
  await button(page, "Ditolak").click();
  await givenUp;
  await expect(card(page, rejected)).toBeVisible();
  // The single card shows that no expired product has been mixed into the list of the new filter.
  await expect(page.getByRole("article")).toHaveCount(1);
});

test("updates the open list when a product is sold", async ({ page, market, signIn }) => {
  const sold = findConsignment(({ status, product }) => status === "approve" && product.stock > 2);
  const { id, stock } = sold.product;
  await signIn(seller);
  await page.goto("/list-product");
  // Confirms the old stock first. Without this, the first load could already bring the lower
  // number, and the test would pass without an update of the open list.
  await expect(card(page, sold)).toContainText(`Stok: ${stock}`);
  await market.product(id, { stock: stock - 1 });
  await market.push({ when: "foreground", data: { category: "new_order_seller" } });
  await expect(card(page, sold)).toContainText(`Stok: ${stock - 1}`);
});

test("updates the open list when the staff declines a product", async ({ page, market, signIn }) => {
  const waiting = findConsignment(({ status }) => status === "request");
  await signIn(seller);
  await page.goto("/status-product");
  await expect(card(page, waiting)).toContainText("Under Review");
  // The page is neither reloaded nor touched after this, so the new status has to reach the open
  // list by itself.
  await market.review(waiting.product.id, "decline");
  await expect(card(page, waiting)).toContainText("Ditolak");
});

test.describe("the staff's offer", () => {
  const curated = findConsignment(({ offer }) => offer?.curated);
  const { id } = curated.product;
  const answers = `/product/action/review/${id}`;
  // Loads the list anew and opens the offer from its card, so a test can also call it a second
  // time to see the offer in a later state.
  const open = async (page: Page) => {
    await page.goto("/status-product");
    await card(page, curated).getByRole("button", { name: "Beri Respon" }).click();
  };

  test("is accepted once for a double tap, at the chosen price", async ({ page, market, signIn }) => {
    await signIn(seller);
    await open(page);
    await button(page, /^Curated Price/).click();
    // One key press moves the slider by one step of 50,000 from the minimum: with a minimum of
    // 1,000,000 the price sent is "1050000".
    await page.getByRole("slider").press("ArrowRight");
    await button(page, "Publish").click();
    await market.rule({ method: "POST", path: answers, delay: 500 });
    await button(page, "Lanjut").dblclick();
    await expect(page.getByText("Produk kamu sudah tayang.")).toBeVisible();
    await expect(page).toHaveURL(/status-product/);
    await expect(card(page, curated)).toHaveCount(0);
    const sent = await market.requests("POST", answers);
    const price_fix = String(curated.offer!.curated!.min + 50_000);
    // Comparing the whole list checks two things at once: a single request was sent despite the
    // double tap, and it has exactly these fields.
    expect(sent.map(({ fields }) => fields)).toEqual([{ st_review: "approve", price_fix, is_curated: "1" }]);
  });

  // The numbers are the vertical way of the finger in pixels: negative moves it up, which scrolls
  // the page, and positive moves it down.
  for (const [gesture, down] of Object.entries({ scrolls: -120, "pulls down": 180 })) {
    test(`keeps the price when the seller ${gesture} the page with a finger on the slider`, async ({
      page,
      signIn,
    }) => {
      await signIn(seller);
      await open(page);
      await button(page, /^Curated Price/).click();
      const { x, y, width, height } = (await page.getByRole("slider").boundingBox())!;
      // The finger lands 20 pixels from the right end of the slider, far from the minimum. If the
      // touch counted as a choice, the price in the confirmation would no longer be the minimum.
      await swipe(page, { x: x + width - 20, y: y + height / 2 }, { y: down });
      await button(page, "Publish").click();
      await expect(sheet(page, "Konfirmasi Harga")).toContainText(curated.offer!.curated!.min.toLocaleString("id-ID"));
    });
  }

  test("keeps the chosen price when the session expires as the seller accepts", async ({ page, market, signIn }) => {
    await signIn(seller);
    await open(page);
    await button(page, /^Curated Price/).click();
    await page.getByRole("slider").press("ArrowRight");
    await button(page, "Publish").click();
    await market.rule({ method: "POST", path: answers, ...sessionEnded });
    await button(page, "Lanjut").click();
    // Slows down the products that are loaded after signing in. The chosen price has to survive
    // this wait as well.
    await market.rule({ method: "GET", path: "/product/*", delay: 300 });
    await signInAs(page, seller);
    // Waits until the form for signing in is gone, so that the next tap meets the offer again.
    await expect(page.getByLabel("Password", { exact: true })).toHaveCount(0);
    await button(page, "Lanjut").click();
    await expect(page.getByText("Produk kamu sudah tayang.")).toBeVisible();
    const sent = await market.requests("POST", answers);
    // The attempt with the expired session may be in the list too, so the last request is the one
    // to check.
    expect(sent.at(-1)?.fields.price_fix).toBe(String(curated.offer!.curated!.min + 50_000));
  });

  test("needs a new choice when the staff changes it", async ({ page, market, signIn }) => {
    await signIn(seller);
    await open(page);
    await button(page, /^Curated Price/).click();
    await button(page, "Publish").click();
    // The sheet has to be seen open first, or its absence after the staff's change would prove
    // nothing.
    await expect(sheet(page, "Konfirmasi Harga")).toBeVisible();
    await market.review(id, "recommend");
    await expect(sheet(page, "Konfirmasi Harga")).toHaveCount(0);
    await expect(button(page, /^Curated Price/)).toHaveCount(0);
    // The chosen price belonged to the withdrawn offer, so "Publish" is locked until the seller
    // chooses again.
    await expect(button(page, "Publish")).toBeDisabled();
    await button(page, "Lainnya").click();
    await button(page, "Tolak Penawaran").click();
    await page.getByRole("textbox", { name: "Alasan" }).click();
    await expect(sheet(page, "Pilih Alasan")).toBeVisible();
    // Here the offer ends while the seller is still picking a reason, so the sheets that are open
    // for the answer have to close.
    await market.review(id, "approve");
    await expect(page.getByRole("dialog")).toHaveCount(0);
  });

  test("can't be answered again after an answer on another phone", async ({ page, market, signIn }) => {
    await signIn(seller);
    await open(page);
    await button(page, "Lainnya").click();
    await button(page, "Tolak Penawaran").click();
    await page.getByRole("textbox", { name: "Alasan" }).click();
    await sheet(page, "Pilih Alasan").getByRole("listitem").first().click();
    const refusal = { success: false, message: "Produk ini tidak sedang menunggu tanggapanmu." };
    // `acts` lets the server carry out the answer although the app is told that it was refused.
    // This is the same state as after an answer from another phone.
    await market.rule({ method: "POST", path: answers, status: 422, body: refusal, acts: true });
    await button(page, "Tolak").click();
    await expect(page.getByText(refusal.message)).toBeVisible();
    await expect(page.getByText("Detail Penolakan")).toBeVisible();
    await expect(button(page, "Tolak")).toHaveCount(0);
  });

  test("can be declined", async ({ page, market, signIn }) => {
    await signIn(seller);
    await open(page);
    await button(page, "Lainnya").click();
    await button(page, "Tolak Penawaran").click();
    await page.getByRole("textbox", { name: "Alasan" }).click();
    await sheet(page, "Pilih Alasan").getByRole("listitem").first().click();
    await button(page, "Tolak").click();
    await expect(card(page, curated)).toContainText("Ditolak");
    expect((await market.requests("POST", answers))[0]?.fields.st_review).toBe("decline");
  });

  test("can be appealed only once", async ({ page, market, signIn }) => {
    await signIn(seller);
    await open(page);
    await button(page, "Banding Harga").click();
    // The first button opens the sheet, and the one of the same name inside it sends the appeal.
    // Pressed with an empty field, it brings up the message that the price is required.
    await sheet(page, "Banding Harga").getByRole("button", { name: "Banding Harga" }).click();
    await expect(page.getByText("Banding Harga wajib diisi")).toBeVisible();
    await page.getByRole("textbox", { name: "Banding Harga" }).fill("1.250.000");
    await sheet(page, "Banding Harga").getByRole("button", { name: "Banding Harga" }).click();
    await expect(page.getByText("Banding harga berhasil dikirim.")).toBeVisible();
    await market.review(id, "recommend");
    await open(page);
    // Waits for a button of the loaded offer before checking that the appeal is missing, as a page
    // that is still loading would have no such button either.
    await expect(button(page, "Tolak Penawaran")).toBeVisible();
    await expect(button(page, "Banding Harga")).toHaveCount(0);
  });
});
