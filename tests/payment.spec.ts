/*
 * Drives the purchase of a game account in a browser, from the product page to the paid, refused
 * or interrupted order. A test usually walks through toPayment, choose and pay, while market.rule
 * delays, replaces or drops the sandbox's responses. A rule has to be set before the click that
 * sends its request, and a waiter has to be registered before the action it waits for. The number
 * of orders is read from market.requests, and order.path covers just the product cheap. Orders for
 * dear and another go to paths of their own and don't add to that count.
 */
import type { Locator } from "@playwright/test";
import { expect, type Market, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findProduct } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * Finds a game account with a matching price. An account is bought without an address, a courier or further questions.
 */
const account = (costs: (price: number) => boolean) =>
  findProduct(
    ({ game, stock, store, price }) => game?.sells === "Akun" && stock && store!.owner.id > 2 && costs(price),
  );
/**
 * The limit equals the wallet balance that a later test reads on the page, Rp2.500.000. A price
 * below it can be paid from the wallet alone, without a second method.
 */
const cheap = account((price) => price < 2_500_000);
/**
 * A different price guarantees a different product, so tests can tell the two product pages apart
 * by product_id, and an order for this one isn't counted under order.path.
 */
const another = account((price) => price < 2_500_000 && price !== cheap.price);
/**
 * Costs more than the wallet holds, so a rest remains for another payment method. A price of
 * exactly 2,500,000 would match neither this condition nor the one for cheap.
 */
const dear = account((price) => price > 2_500_000);

/**
 * Serves both as the base of rules, spread into them with a delay or a response, and as the
 * address whose requests are counted. Tests that buy dear have to build their own path.
 */
const order = { method: "POST", path: `/order/account-item/checkout/${cheap.id}` };
/**
 * The Indonesian locale groups digits with dots, so 2500000 becomes "Rp2.500.000", with no space
 * after "Rp".
 */
const rupiah = (amount: number) => `Rp${amount.toLocaleString("id-ID")}`;
/**
 * Without exact, Playwright looks for a part of the name and ignores case, so "Bayar" would also
 * match "Cek Status Bayar" or "Bayar Sekarang".
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const pay = (page: Page) => button(page, "Bayar");
const pin = (page: Page) => page.getByRole("textbox", { name: "Masukkan PIN untuk Melanjutkan" });
/**
 * The search stays inside the main menu, so a button elsewhere on the page whose name contains
 * "Transaksi" can't match.
 */
const transactions = (page: Page) =>
  page.getByRole("navigation", { name: "Menu utama" }).getByRole("button", { name: "Transaksi" });

/**
 * Opens the payment page by way of the product page, for cheap unless another product is given. It
 * returns once the total is visible, so choose can follow directly. The goto loads the app anew,
 * which ends requests that are still running; tests that need a pending order to survive move on
 * with a push message instead.
 */
async function toPayment(page: Page, { id } = cheap) {
  await page.goto(`/product-account-item?product_id=${id}`);
  await button(page, "Beli Sekarang").click();
  await expect(page.getByText("Total Bayar")).toBeVisible();
}

/**
 * Opens the list of methods, whose button has a different name before and after a choice, and
 * confirms the selection. An empty method together with useWallet pays from the wallet alone; a
 * method together with useWallet splits the price between both.
 */
async function choose(page: Page, method: string, { useWallet = false } = {}) {
  await page.getByRole("button", { name: /Pilih Metode Pembayaran|Lainnya|Ganti/ }).click();
  // check() leaves a switch that is already on as it is, where click() would turn it off.
  if (useWallet) await page.getByRole("switch", { name: "Pakai Saldo Velunda" }).check();
  if (method) await page.getByRole("radio", { name: method }).click();
  await button(page, "Selanjutnya").click();
}

/**
 * Holds back the first load of the details for a second, so that the page can be measured without
 * them. The tests count on their first new order having payment id 2.
 */
const lateDetail = { method: "GET", path: "/order/checkout/payment/2", times: 1, delay: 1_000 };
/** Waits for the payment details, which must not move the button "Cek Status Bayar". */
async function expectInPlace(page: Page, arriving: Locator) {
  const check = button(page, "Cek Status Bayar");
  // This has to be read before the details arrive. Without a delayed response, both readings could
  // come from the finished page, and the comparison would prove nothing.
  const before = await check.boundingBox();
  await expect(arriving).toBeVisible();
  const after = await check.boundingBox();
  // A vertical shift of less than 4 pixels in either direction is accepted: from 500 to 503
  // passes, from 500 to 504 fails. The button must be visible at both readings, since
  // boundingBox() returns null for an invisible element.
  expect(Math.abs(after!.y - before!.y)).toBeLessThan(4);
}

/** Sends an order whose response takes three seconds, so that the journey can end the app before the response. */
async function payWithoutAnswer(page: Page, market: Market, { usesWallet = false } = {}) {
  await market.rule({ ...order, times: 1, delay: 3_000 });
  // The waiter starts before the click, as a request that leaves earlier would be missed. It
  // resolves when the request is sent, not when it is answered, which leaves the caller about
  // three seconds to load another page.
  const sent = page.waitForRequest((request) => request.method() === "POST" && request.url().endsWith(order.path));
  await pay(page).click();
  // A payment that uses the wallet sends its order after the PIN. Without these digits the wait
  // for the request would time out.
  if (usesWallet) await pin(page).pressSequentially("123456");
  await sent;
}

test.beforeEach(({ signIn }) => signIn());

test("places one order for a double tap, and shows the success after the bank transfer", async ({ page, market }) => {
  await toPayment(page);
  // No method is chosen yet, so paying must be impossible.
  await expect(pay(page)).toBeDisabled();
  await choose(page, "BCA Virtual Account");
  // The bank transfer adds a fee of Rp4.000: a price of 1,000,000 would show as Rp1.004.000.
  await expect(page.getByText(rupiah(cheap.price + 4_000))).toBeVisible();

  // The delay keeps the first order pending while the second tap arrives. With an instant
  // response, the page might already have changed, and the double tap would test nothing.
  await market.rule({ ...order, delay: 1_000 });
  await market.rule(lateDetail);
  await pay(page).dblclick();
  await expect.poll(() => market.requests("POST", order.path)).toHaveLength(1);
  await page.goBack(); // "back" is blocked while the order is being created
  await expectInPlace(page, page.getByText(/^39010\d+$/));
  // The buyer has 24 hours to pay. A few seconds are gone by now, so the countdown begins with 23h
  // 59m.
  await expect(page.getByRole("timer")).toHaveText(/^23h 59m/);
  // toMatchObject also compares the length of an array, so this fails if a second order was sent
  // after the earlier count.
  expect(await market.requests("POST", order.path)).toMatchObject([
    { fields: { payment_method: "BCA_VA", qty: "1", is_using_balance: "0" } },
  ]);
  await button(page, "Salin Nomor Virtual Account").click();
  await expect(page.getByText("Virtual Account Berhasil Disalin.")).toBeVisible();

  // each request is still running when the page would send the next request
  await market.rule({ method: "GET", path: "/order/checkout/payment/2", delay: 2_500 });
  await page.goto("/payment-success?id=2");
  await expect(page.getByText(/sedang kami proses\.$/)).toBeVisible();
  // The order becomes paid after the page has shown that the payment is being processed, so the
  // success has to come from a later update and not from the first load.
  await market.order(2, "paid");
  // With 2.5 seconds for each response, the news can take longer than the default timeout allows.
  await expect(page.getByText(`Pembayaran ${rupiah(cheap.price + 4_000)} berhasil!`)).toBeVisible({ timeout: 15_000 });
  await button(page, "Kembali").click();
  await expect(page).toHaveURL("/");
});

test("lets the buyer save the QRIS code, and opens the tab “Transaksi” after a reload", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "QRIS");
  // Set before "Bayar", because the details are requested as soon as the order exists.
  await market.rule(lateDetail);
  await pay(page).click();
  await expectInPlace(page, page.getByRole("img", { name: "QRIS" }));
  // The download is awaited from before the click, as its event could otherwise pass unnoticed.
  const saved = page.waitForEvent("download");
  await button(page, "Download QRIS").click();
  expect((await saved).suggestedFilename()).toMatch(/^qrcode_\d+\.png$/);

  await page.reload();
  await expect(transactions(page)).toHaveAttribute("aria-current", "page");
  // Going back after the reload must not bring up a payment page on which the same order could be
  // placed again.
  await page.goBack();
  await expect(pay(page)).toHaveCount(0);
});

test("shows the success after the buyer has paid on the provider's own page", async ({ page }) => {
  await toPayment(page);
  await choose(page, "Kartu Kredit");
  await pay(page).click();
  // The provider's page sits in an iframe, which locators of the outer page don't search.
  await page.frameLocator("iframe").getByRole("button", { name: "Bayar Sekarang" }).click();
  await expect(page.getByText(/^Pembayaran .* berhasil!$/)).toBeVisible();
  await button(page, "Kembali").click();
  // After this payment "Kembali" leads to the list of transactions with the filter for all orders,
  // not to the start page.
  await expect(transactions(page)).toHaveAttribute("aria-current", "page");
  await expect(button(page, "Semua Pesanan")).toHaveAttribute("aria-pressed", "true");
});

test("pays only after the right PIN, and still accepts the PIN after “Lupa Kode PIN?”", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "", { useWallet: true });
  // Two taps must lead to one question for the PIN. With two fields, the locator in the next line
  // would match twice and fail.
  await pay(page).dblclick();
  await expect(pin(page)).toBeFocused(); // the focus opens the phone's keyboard
  await pin(page).pressSequentially("000000");
  await expect(page.getByText("PIN salah. Sisa 4 percobaan.")).toBeVisible();
  // The wrong PIN must stop the payment before any order is sent, not just show a message.
  expect(await market.requests("POST", order.path)).toEqual([]);

  // Leaving for the page of a forgotten PIN and coming back must keep the payment open: the right
  // PIN is typed next without pressing "Bayar" again.
  await button(page, "Lupa Kode PIN?").click();
  await button(page, "Kembali").click();
  await pin(page).pressSequentially("123456");
  await expect(page.getByText(`Pembayaran ${rupiah(cheap.price)} berhasil!`)).toBeVisible();
  expect(await market.requests("POST", order.path)).toMatchObject([
    { fields: { payment_method: "BALANCE", is_using_balance: "1" } },
  ]);
});

test("charges the payment fee only for the part that the wallet doesn't pay", async ({ page, market }) => {
  await toPayment(page, dear);
  await choose(page, "QRIS", { useWallet: true });
  // The wallet pays its full balance first. For a price of 3,000,000 the rest is 500,000, the fee
  // is 3,500 and the amount due 503,500; a fee on the whole price would be 21,000.
  const rest = dear.price - 2_500_000;
  // A fraction of a rupiah is rounded up: a rest of 100,100 gives 700.7, so the fee is 701.
  const fee = Math.ceil(rest * 0.007);
  await expect(page.getByText("Saldo: Rp2.500.000")).toBeVisible();
  await expect(page.getByText(rupiah(rest + fee))).toBeVisible();
  await pay(page).click();
  await pin(page).pressSequentially("123456");
  await page.getByRole("button", { name: `Total Pembayaran ${rupiah(rest + fee)}` }).click();
  await expect(page.getByRole("dialog").getByText("-Rp2.500.000")).toBeVisible();
  // In a split payment the method stays QRIS and a separate flag reports the wallet, unlike a
  // payment from the wallet alone, which is sent as BALANCE.
  expect(await market.requests("POST", `/order/account-item/checkout/${dear.id}`)).toMatchObject([
    { fields: { payment_method: "QRIS", is_using_balance: "1" } },
  ]);
});

test("shows the order's total, and doesn't name the wallet if it has paid nothing", async ({ page, market }) => {
  await page.goto("/queue");
  const won = page.getByRole("article").filter({ hasText: "Selamat kamu menempati" }).last();
  await won.getByRole("button", { name: "Checkout" }).click();
  await choose(page, "BCA Virtual Account");
  // Goes from the label up to its row, and takes the amount there. The price comes from the page
  // because this order starts in the queue and not with one of the products above.
  const due = page.getByText("Harga Tikung").locator("..").getByText(/^Rp/);
  // Removes everything but digits: "Rp1.250.000" becomes 1250000.
  const price = Number((await due.innerText()).replace(/\D/g, ""));
  await pay(page).click();
  await page.getByRole("button", { name: `Total Pembayaran ${rupiah(price + 4_000)}` }).click();
  const bill = page.getByRole("dialog");
  // Without exact, a price such as Rp100.000 would also be found inside Rp100.000.000.
  await expect(bill.getByText(rupiah(price), { exact: true })).toBeVisible();
  await expect(bill.getByText("Saldo Velunda")).toHaveCount(0);

  // The bill has to derive the discount: 100,000 for the product plus a fee of 4,000 makes
  // 104,000, and a total of 94,000 leaves a discount of 10,000.
  const data = { id: 2, status_payment: "PENDING", amount: 100_000, total: 94_000, admin_trf: 4_000 };
  // These charges are zero so that they don't change the discount expected below.
  const free = { shipping_fee: 0, insurance: 0, wood_packing_fee: 0 };
  await market.rule({
    method: "GET",
    path: "/order/checkout/payment/2",
    body: { success: true, data: { ...data, ...free } },
  });
  await page.goto("/transaction/purchase-transaction");
  await button(page, "Bayar").first().click();
  await page.getByRole("button", { name: "Total Pembayaran Rp94.000" }).click();
  await expect(bill.getByText("Potongan").locator("..")).toContainText("-Rp10.000");
});

test("orders once, and only after the buyer has agreed to replace an unpaid order", async ({ page, market }) => {
  // The unpaid order is for dear, so its request goes to another path and the counts below start
  // at zero.
  await toPayment(page, dear);
  await choose(page, "BCA Virtual Account");
  await pay(page).click();
  await expect(page.getByText("Nomor Virtual Account")).toBeVisible();

  // the previous payment method is selected already
  await toPayment(page);
  await expect(page.getByRole("radio", { name: "BCA Virtual Account" })).toBeChecked();
  await pay(page).click();
  // The question names the amount of the unpaid order, fee included, and not that of the order
  // about to be placed.
  const question = page.getByText(
    `Ada transaksi BCA Virtual Account Kamu yang belum dibayar sebesar ${rupiah(dear.price + 4_000)}. `,
  );
  await expect(question).toBeVisible();
  // This answer closes the question without ordering, which the empty list of requests confirms.
  await button(page, "Ganti Pembayaran").click();
  await expect(question).toBeHidden();
  expect(await market.requests("POST", order.path)).toEqual([]);

  // the buyer opens a push message before the question appears, and sees the question after going back
  await market.rule({ method: "GET", path: "/order/pending/BCA_VA", times: 1, delay: 1_000 });
  // Registered before "Bayar", since the response that leads to the question may arrive while the
  // push message is being opened.
  const answer = page.waitForResponse(/order\/pending\/BCA_VA$/);
  await pay(page).click();
  await market.push({ when: "tap", data: { category: "snatch", product_id: another.id } });
  // Checking for a hidden question proves something only after this response, because before it
  // the question couldn't have appeared anyway.
  await answer;
  await expect(page).toHaveURL(new RegExp(`product_id=${another.id}`));
  await expect(question).toBeHidden();
  await page.goBack();
  // The double tap checks that agreeing twice still sends one order.
  await button(page, "Lanjutkan").dblclick();
  await expect(page.getByText("Nomor Virtual Account")).toBeVisible();
  expect(await market.requests("POST", order.path)).toHaveLength(1);
});

for (const [trouble, answer] of Object.entries({
  "without a response": { drop: true },
  "that ended in a server error": { status: 500, body: { message: "Error" } },
} as const)) {
  test(`after an order ${trouble}, asks the buyer to look for it, and doesn't offer to order again`, async ({
    page,
    market,
  }) => {
    await toPayment(page);
    await choose(page, "", { useWallet: true });
    // With acts the sandbox carries out the order although the app gets no usable answer. The
    // order therefore exists, and ordering again would buy twice.
    await market.rule({ ...order, ...answer, acts: true });
    await pay(page).click();
    await pin(page).pressSequentially("123456");
    await expect(page.getByText("Cek Dulu Pesananmu")).toBeVisible();
    await button(page, "Tutup").last().click();
    await expect(transactions(page)).toHaveAttribute("aria-current", "page");
    // The order that the app couldn't confirm is at the top of the list, where the buyer is sent
    // to look for it.
    await expect(page.getByRole("article").first()).toContainText(cheap.title);
    // "Back" must not return to a payment page with "Bayar", which would invite a second order.
    await page.goBack();
    await expect(pay(page)).toHaveCount(0);
    expect(await market.requests("POST", order.path)).toHaveLength(1);
  });
}

test("asks the buyer to check the total when the wallet's balance has shrunk meanwhile", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "", { useWallet: true });
  // Waits until the page has used the old balance. If the smaller balance were in place from the
  // start, there would be no change to notice.
  await expect(page.getByText("Total Bayar").locator("..")).toContainText(rupiah(cheap.price));
  const data = { id: 1, name: "Sekar Pembeli", balance: 100_000 };
  await market.rule({ method: "GET", path: "/profile", body: { success: true, data } });
  await pay(page).click();
  await pin(page).pressSequentially("123456");
  await expect(page.getByText("Saldo Velunda kamu berubah. Cek lagi totalnya sebelum bayar ya.")).toBeVisible();
  // The wallet now covers just 100,000: of a price of 1,500,000, for example, 1,400,000 would be
  // left to pay.
  await expect(page.getByText("Total Bayar").locator("..")).toContainText(rupiah(cheap.price - 100_000));
  // "Bayar" stays disabled, as the chosen wallet no longer covers the price and no second method
  // has been picked.
  await expect(pay(page)).toBeDisabled();
  expect(await market.requests("POST", order.path)).toEqual([]);
});

for (const { answer, said, found } of [
  { answer: {}, said: "Pesananmu sudah dibuat.", found: "Nomor Virtual Account" },
  {
    answer: { drop: true, acts: true } as const,
    said: "Koneksi terputus. Cek dulu pesananmu ya.",
    found: "Cek Dulu Pesananmu",
  },
]) {
  test(`stays on the page of a tapped push message while an order is sent, and shows “${found}” on return`, async ({
    page,
    market,
  }) => {
    await toPayment(page);
    await choose(page, "BCA Virtual Account");
    // The order must still be pending when the push message is tapped; 2.5 seconds leave time to
    // open its page.
    await market.rule({ ...order, ...answer, delay: 2_500 });
    await pay(page).click();
    // The tap has to come after the order has left the app. Otherwise this would test a cancelled
    // payment instead of a running one.
    await expect.poll(() => market.requests("POST", order.path)).toHaveLength(1);
    const message = { category: "order_cancelled", invoice_id: 51_050 };
    // This message carries its content as a JSON string inside data, whereas the "snatch" messages
    // in other tests have plain fields.
    await market.push({ when: "tap", data: { data: JSON.stringify(message) } });
    await expect(page).toHaveURL(/transaction_id=51050/);
    await expect(page.getByText(said)).toBeVisible();
    // The address is checked again after the message about the order, because the finished order
    // could pull the buyer away from the page just then.
    await expect(page).toHaveURL(/transaction_id=51050/);
    await page.goBack();
    await expect(page.getByText(found, { exact: true })).toBeVisible();
  });
}

test("blocks “Bayar” on a second payment page until the first order is created", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "QRIS");
  // Six seconds have to cover the whole way to a second payment page and the first tap on "Bayar"
  // there.
  await market.rule({ ...order, delay: 6_000 });
  await pay(page).click();
  await expect.poll(() => market.requests("POST", order.path)).toHaveLength(1);
  // A push message changes the page inside the running app. Calling toPayment here would reload
  // the app and break off the pending order.
  await market.push({ when: "tap", data: { category: "snatch", product_id: another.id } });
  await button(page, "Beli Sekarang").click();
  await choose(page, "BCA Virtual Account");
  await pay(page).click();
  await expect(page.getByText("Pesananmu yang tadi masih diproses. Tunggu sebentar ya.")).toBeVisible();
  await expect(page.getByText("Pesananmu sudah dibuat.")).toBeVisible();
  // The refused tap isn't repeated by the app, so the buyer presses "Bayar" again once the first
  // order exists.
  await pay(page).click();
  await expect(page.getByText(/^39010\d+$/)).toBeVisible();
  // Counts orders for cheap. The order for another goes to its own path, so one is the right
  // number even though two orders were placed.
  expect(await market.requests("POST", order.path)).toHaveLength(1);
});

test("explains why an order was refused, and lets the buyer choose another method", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "QRIS");
  // The refusal is in the body, as success: false, and not in an HTTP status. It applies once, so
  // the next order goes through.
  await market.rule({ ...order, times: 1, body: { success: false, message: "Stok baru saja habis." } });
  await pay(page).click();
  await expect(page.getByText("Stok baru saja habis.")).toBeVisible();
  await choose(page, "BNI Virtual Account");
  await pay(page).click();
  // This bank's payment continues in an iframe, not with an account number on the app's own page.
  await expect(page.frameLocator("iframe").getByText("BNI Virtual Account")).toBeVisible();
});

test("offers a retry for a missing fee, and keeps the old method if a new one is refused", async ({ page, market }) => {
  // Each rule built from this applies to a single check, so a retry or another method gets the
  // sandbox's normal answer.
  const check = { method: "POST", path: "/order/check/payment-method", times: 1 };
  await toPayment(page);
  await market.rule({ ...check, status: 500, body: { success: false, message: "Coba lagi nanti." } });
  await choose(page, "BCA Virtual Account");
  await expect(page.getByText("Coba lagi nanti.")).toBeVisible();
  // Without the fee the total is unknown, so paying has to wait for the retry.
  await expect(pay(page)).toBeDisabled();
  await button(page, "Coba Lagi").click();
  await expect(pay(page)).toBeEnabled();

  // Here the request succeeds, and the inner status: false refuses the method. The app has to tell
  // this apart from a failed check, which offers a retry.
  await market.rule({ ...check, body: { success: true, data: { status: false, description: "QRIS sedang penuh." } } });
  await choose(page, "QRIS");
  await expect(page.getByText("QRIS sedang penuh.")).toBeVisible();
  await expect(page.getByText("BCA Virtual Account")).toBeVisible();
  await expect(pay(page)).toBeEnabled();
  await page.getByRole("button", { name: /Ganti$/ }).click();
  // The refused method can't be picked a second time, while the earlier one stays in use.
  await expect(page.getByRole("radio", { name: "QRIS" })).toBeDisabled();
});

test("disables a payment method in maintenance, even without a description", async ({ page, market }) => {
  // Fields in about come last in the spread and win over the defaults: the wallet replaces the
  // category VIRTUAL_ACCOUNT with BALANCE.
  const method = (code: string, about = {}) => ({
    channel_code: code,
    name: code,
    category: "VIRTUAL_ACCOUNT",
    ...about,
  });
  const wallet = method("BALANCE", { category: "BALANCE" });
  const payment_method = [method("Bank Buka"), method("Bank Tutup", { is_maintenance: 1 }), wallet];
  const data = { user: { id: 1 }, product: { id: cheap.id, price: cheap.price }, payment_method };
  // The method GET overrides the POST from order. The same path then delivers the page's data,
  // while placing an order is unaffected.
  await market.rule({ ...order, method: "GET", body: { success: true, data } });
  await toPayment(page);
  await button(page, "Pilih Metode Pembayaran").click();
  await expect(page.getByRole("radio", { name: "Bank Buka" })).toBeEnabled();
  await expect(page.getByRole("radio", { name: "Bank Tutup" })).toBeDisabled();

  // the wallet is disabled, too, while its balance is unknown
  const balance = page.getByRole("switch", { name: "Pakai Saldo Velunda" });
  await expect(balance).toBeDisabled();
  // The user in the response has no balance, so the label shows a dash and not an amount of zero,
  // which would look like an empty wallet.
  await expect(page.locator("label").filter({ has: balance })).toHaveText("-");
});

test("cancels the payment on “back” after “Bayar”, at the PIN, and right after the PIN", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "", { useWallet: true });
  // Both calls run in one script, so "back" follows the tap without the pause that separate
  // Playwright steps would put between them.
  await pay(page).evaluate((bayar: HTMLElement) => {
    bayar.click();
    history.back();
  });
  await expect(pay(page)).toHaveCount(0);
  // A count of zero would pass at once. The pause gives a late question for the PIN time to appear
  // and fail the test.
  await page.waitForTimeout(300);
  await expect(pin(page)).toHaveCount(0);

  await button(page, "Beli Sekarang").click();
  await choose(page, "", { useWallet: true });
  await pay(page).click();
  await expect(pin(page)).toBeVisible();
  // At the PIN, "back" closes the question and leaves the payment page usable, unlike the first
  // case, which ended on the product page.
  await page.goBack();
  await expect(pin(page)).toBeHidden();
  await expect(pay(page)).toBeEnabled();

  // The app looks for an unpaid order between the PIN and the new order. Slowing this step opens a
  // gap of a second in which "back" can still cancel.
  await market.rule({ method: "GET", path: "/order/pending/BALANCE", times: 1, delay: 1_000 });
  await pay(page).click();
  await pin(page).pressSequentially("123456");
  await expect(pin(page)).toBeHidden();
  await page.goBack();
  await button(page, "Beli Sekarang").click();
  await choose(page, "", { useWallet: true });
  await pay(page).click();
  await pin(page).pressSequentially("123456");
  await expect(page.getByText(/berhasil!$/)).toBeVisible();
  // The one order belongs to the last attempt. A second request would mean that a cancelled
  // payment was sent after all.
  expect(await market.requests("POST", order.path)).toHaveLength(1);
});

test("offers a retry for the payment details, and shows the account number even after the deadline", async ({
  page,
  market,
}) => {
  await toPayment(page);
  await choose(page, "BCA Virtual Account");
  // Fails once, so the retry gets the real details. The order itself has been created by then and
  // must not be placed again.
  await market.rule({ method: "GET", path: "/order/checkout/payment/2", times: 1, status: 500, body: {} });
  await pay(page).click();
  await expect(page.getByText("Gagal Memuat")).toBeVisible();
  await expect(button(page, "Cara Pembayaran")).toBeDisabled();
  await button(page, "Coba Lagi").click();
  await expect(page.getByText("Nomor Virtual Account")).toBeVisible();

  // Moves the app's time 25 hours ahead, one hour past the 24 hours for paying, so the countdown
  // has to stop at 0m and not go below zero.
  await page.evaluate(() => window.sandbox?.setNow(new Date(Date.now() + 25 * 3_600_000).toISOString()));
  await expect(page.getByRole("timer")).toHaveText("0m");
  await expect(page.getByText("Nomor Virtual Account")).toBeVisible();
  // The passed deadline alone leaves the page open. After the server has marked the order as
  // expired, checking the status leads to the transactions.
  await market.order(2, "expired");
  await button(page, "Cek Status Bayar").click();
  await expect(transactions(page)).toHaveAttribute("aria-current", "page");
});

test("shows time left and payment status, even if the phone's clock is a day ahead", async ({ page, market }) => {
  // The app has to be loaded first, because window.sandbox belongs to its page.
  await page.goto("/");
  await page.evaluate(() => window.sandbox?.setClockError(24 * 60));
  await toPayment(page);
  await choose(page, "BCA Virtual Account");
  await pay(page).click();
  // A countdown based on the phone's clock would be at zero, as the day it is ahead uses up the
  // whole 24 hours.
  await expect(page.getByRole("timer")).toHaveText(/^23h 59m/);
  await expect(page.getByText("Nomor Virtual Account")).toBeVisible();

  // the server says that the order is paid, but the app gets no push message about it
  const data = { id: 2, status_payment: "PAID" };
  const asked = { method: "GET", path: "/order/checkout/payment/2" };
  // The delay leaves 1.5 seconds in which the buyer can return to the app while the status is
  // still being checked.
  await market.rule({ ...asked, times: 1, delay: 1_500, body: { success: true, data } });
  await button(page, "Cek Status Bayar").click();
  // the buyer returns to the app during this check
  await returnToApp(page);
  await expect(page.getByText(/sedang kami proses\.$/)).toBeVisible();
});

test("shows a successful payment above the open page, and keeps the text typed there", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "BCA Virtual Account");
  await pay(page).click();
  await expect(page.getByText("Nomor Virtual Account")).toBeVisible();
  // The success has to reach the buyer on an unrelated page, after the app was loaded anew, and
  // not just on the payment page.
  await page.goto("/profile/settings/address/add-address");
  await page.getByLabel("Label Alamat").fill("Kos Baru");
  await market.order(2, "paid");
  await expect(page.getByText(/berhasil!$/)).toBeVisible();
  await button(page, "Kembali").click();
  // The success closes without reloading or leaving the form, which would have emptied the field.
  await expect(page.getByLabel("Label Alamat")).toHaveValue("Kos Baru");
});

// The last value is how many reminders are expected: one for the member who ordered, none for
// someone else on the same phone.
for (const [title, next, hears] of [
  ["shows the buyer a reminder of an interrupted order at the next start", "pembeli@velunda.test", 1],
  ["shows another member no reminder of an interrupted order at the next start", "kolektor@velunda.test", 0],
] as const) {
  test(title, async ({ page, market }) => {
    await toPayment(page);
    await choose(page, "QRIS");
    await payWithoutAnswer(page, market);
    const token = await market.tokenOf(next);
    // Swaps the stored session while the order is unanswered. The app reads it at the start that
    // follows, so the member changes without signing out.
    await page.evaluate((saved) => localStorage.setItem("velunda.access_token", JSON.stringify(saved)), token);
    await page.goto("/");
    // the reminder appears above the main screen
    await expect(page.getByRole("navigation", { name: "Menu utama", includeHidden: true })).toBeVisible();
    // Without the pause, the expected count of zero would pass before a late reminder could
    // appear.
    await page.waitForTimeout(2_000);
    await expect(page.getByText("Cek Dulu Pesananmu")).toHaveCount(hears);
  });
}

test("shows the reminder of an interrupted order after its buyer has signed in again", async ({ page, market }) => {
  await toPayment(page);
  await choose(page, "QRIS");
  await payWithoutAnswer(page, market);
  // Keeps the member's profile away for six seconds, so that the buyer has already left the main
  // screen when it arrives.
  await market.rule({ method: "GET", path: "/profile", times: 1, delay: 6_000 });
  const known = page.waitForResponse(/\/v1\/profile$/);
  await page.goto("/");
  await page.getByRole("button", { name: /^Pulsa & Paket Data/ }).click();
  await known;
  // Set after the profile has arrived, so that the app knows the member before the session ends.
  await market.rule({ method: "GET", path: "*", ...sessionEnded });
  await market.push({ when: "foreground", data: { data: JSON.stringify({ category: "confirm_order" }) } });
  await button(page, "Skip").click();

  // This tab needs a member, so it leads to the sign-in, after which the reminder has to appear.
  await transactions(page).click();
  await signInAs(page);
  await expect(page.getByText("Cek Dulu Pesananmu")).toBeVisible();
});

test("shows the reminder of an interrupted order only at the next payment if a link has started the app", async ({
  page,
  market,
}) => {
  await toPayment(page);
  await choose(page, "", { useWallet: true });
  // The next toPayment loads a product page directly, as a link would, and breaks off this order
  // before its response.
  await payWithoutAnswer(page, market, { usesWallet: true });
  await toPayment(page, another);
  await choose(page, "", { useWallet: true });
  // The app has started by a link, so the reminder must not interrupt the buyer before the next
  // payment.
  await expect(page.getByText("Cek Dulu Pesananmu")).toHaveCount(0);
  await pay(page).click();
  await expect(page.getByText("Cek Dulu Pesananmu")).toHaveCount(1);
  // The reminder takes the place of the PIN, so this tap on "Bayar" doesn't start a payment.
  await expect(pin(page)).toHaveCount(0);
  expect(await market.requests("POST", order.path)).toHaveLength(1);

  await button(page, "Tutup").last().click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // Once closed, the reminder must not block later payments: the same steps now lead to the PIN.
  await toPayment(page, another);
  await choose(page, "", { useWallet: true });
  await pay(page).click();
  await expect(pin(page)).toBeVisible();
});
