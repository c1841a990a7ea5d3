/*
 * Buys game credit, vouchers and phone credit through the real pages, from the choice of a product
 * to the payment. Two helpers share the way to the payment page: one opens the phone credit page
 * by its address, the other continues on a page that is already open. Rules set on `market` before
 * a tap delay, refuse or lose a response, and the recorded requests prove how often and with which
 * details something was ordered. The tests for changed prices also watch which page is on top when
 * a late response arrives.
 */
import { expect, type Page, test } from "./journey";
import { findProduct } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * An ordinary product without variants, whose page is opened on top of the checkout further down.
 */
const goods = findProduct(({ game, stock, variants }) => !game && stock && !variants);
const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });
const title = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });
const number = (page: Page) => page.getByLabel("Nomor HP");
/**
 * Matches the check of whatever number, so counting the matches tells how many checks were sent in
 * all.
 */
const checks = /^\/voucher-topup\/check-number\//;

async function choose(page: Page, method: string) {
  // The button that opens the payment methods has different labels, depending on the page and on
  // whether a method is already chosen.
  await page.getByRole("button", { name: /Pilih Metode Pembayaran|Lainnya|Ganti/ }).click();
  await page.getByRole("radio", { name: method }).click();
  await button(page, "Selanjutnya").click();
}

/**
 * The phone credit page is the first page of the app here. A test that needs a page below it opens
 * that one first and calls `toPaymentFrom` itself.
 */
async function toPaymentOf(page: Page, credit: RegExp) {
  await page.goto("/topup-pulsa-checkout");
  await toPaymentFrom(page, credit);
}

/** Buys phone credit, up to the button "Bayar". */
async function toPaymentFrom(page: Page, credit: RegExp) {
  // The number comes first, because the products on offer depend on it.
  await number(page).fill("081234567001");
  await page.getByRole("button", { name: credit }).click();
  await button(page, "Selanjutnya").click();
  await button(page, "Pembayaran").click();
  await choose(page, "QRIS");
}

test("pays a game top-up once, with all details that the game needs", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/topup-view");
  await page.getByRole("button", { name: /Bola Juara/ }).click();
  await page.getByRole("button", { name: /150 Koin/ }).click();
  // The package is chosen, but the game's own fields are still empty. Only with them can the order
  // be delivered.
  await expect(button(page, "Pembayaran")).toBeDisabled();
  await page.getByLabel("User ID").fill("8127734");
  await page.getByLabel("Server").click();
  await button(page, "Liga Timur").click();
  await page.getByLabel("Nama Klub").fill("Garuda FC");
  await button(page, "Pembayaran").click();

  await expect(title(page, "Pembayaran topup")).toBeVisible();
  await expect(page.getByRole("region", { name: "Tujuan" })).toContainText("Liga Timur");
  await choose(page, "BCA Virtual Account");
  await expect(page.getByText("Rp45.000")).toBeVisible(); // 40.500 + 500 for the marketplace + 4.000 for the bank
  await market.rule({ method: "POST", path: "/voucher-topup/checkout/131", delay: 300 });
  await button(page, "Bayar").dblclick();
  await expect(page.getByText(/^39010\d+$/)).toBeVisible();
  // The list must have exactly one entry, so the double tap ordered once. The details follow the
  // order of the fields, and the server is sent as "srv-2" and not by its label "Liga Timur".
  expect(await market.requests("POST", "/voucher-topup/checkout/131")).toMatchObject([
    {
      fields: {
        payment_method: "BCA_VA",
        additional_data: ["8127734", "srv-2", "Garuda FC"],
        is_using_balance: "false",
      },
    },
  ]);

  // Marks the order as paid on the server, as no real payment takes place. The success page is
  // then opened by its address with the same id.
  await market.order(2, "paid");
  await page.goto("/payment-success?id=2&type=topup_and_voucher");
  await expect(page.getByText("Pembayaran Rp45.000 berhasil!")).toBeVisible();
  await expect(page.getByRole("heading", { level: 1 })).toHaveCount(1);
  await button(page, "Lihat Detail Pesanan").click();
  await expect(page.getByText("Bola Juara 150 Koin")).toBeVisible();
});

test("buys a package for the last typed number, even if an earlier check is slow", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/");
  await page.getByRole("button", { name: /^Pulsa & Paket Data/ }).click();
  // Types 17 characters one by one. The app must drop the spaces and hyphens and turn +62 into 0,
  // which gives 081234567001.
  await number(page).pressSequentially("+62 812-3456-7001", { delay: 20 });
  await page.getByRole("button", { name: /^Pulsa 25\.000/ }).click();
  await expect(button(page, "Selanjutnya")).toBeEnabled();
  // One check in all, for the complete number: the unfinished numbers on the way must not cause
  // requests.
  expect(await market.requests("GET", checks)).toMatchObject([{ path: expect.stringMatching("/081234567001$") }]);

  // The check of this number takes 3 seconds, and the next number is typed while it is running.
  await market.rule({ method: "GET", path: "/voucher-topup/check-number/081234567009", delay: 3000 });
  await number(page).fill("081234567009");
  await expect(button(page, "Selanjutnya")).toBeDisabled();
  // Waits until the slow check has really been sent. If the next number were typed earlier, there
  // might be no running check to compete with.
  await expect.poll(() => market.requests("GET", checks)).toHaveLength(2);
  // the products for the previous number are no longer offered
  await expect(page.getByRole("button", { name: /^Pulsa/ })).toHaveCount(0);
  await number(page).fill("085612345678");
  // The provider must belong to the new number, although the earlier check has not been answered
  // yet.
  await expect(page.getByRole("img", { name: "Samudra" })).toBeVisible();
  await page.getByRole("tab", { name: "Paket Data" }).click();
  await page.getByRole("button", { name: /^Internet 15 GB/ }).click();
  await button(page, "Selanjutnya").click();

  await expect(title(page, "Konfirmasi Pesanan")).toBeVisible();
  await expect(page.getByRole("region", { name: "Tujuan" })).toContainText("085612345678");
  await expect(page.getByText("Rp70.000")).toBeVisible();
  await button(page, "Pembayaran").click();
  await choose(page, "QRIS");
  await button(page, "Bayar").click();
  await expect(page.getByRole("img", { name: "QRIS" })).toBeVisible();
  // The order contains the last number, with the leading 0 replaced by 62: 085612345678 becomes
  // 6285612345678.
  expect(await market.requests("POST", /^\/voucher-topup\/checkout\//)).toMatchObject([
    { path: "/voucher-topup/checkout/411", fields: { additional_data: ["6285612345678"] } },
  ]);
});

test("draws the games below the banners from the first frame on", async ({ page }) => {
  const phone = await page.context().newCDPSession(page);
  // Makes the processor six times slower, so that a layout that settles late shows up as a shift.
  await phone.send("Emulation.setCPUThrottlingRate", { rate: 6 });
  await page.goto("/topup-view");
  await expect(page.getByRole("button", { name: /Bola Juara/ })).toBeVisible();
  const shifts = await page.evaluate(
    () =>
      new Promise<number[]>((done) => {
        // `value` is read by `Reflect.get` because the general type of a performance entry doesn't
        // declare it.
        const observer = new PerformanceObserver((list) =>
          done(list.getEntries().map((shift) => Reflect.get(shift, "value"))),
        );
        // `buffered` also delivers the shifts from before the observer existed, which include
        // those of the first frames.
        observer.observe({ type: "layout-shift", buffered: true });
        // The observer isn't called when nothing has shifted, so the promise needs this way out.
        // If the observer was first, the later call has no effect.
        setTimeout(() => done([]), 1_000);
      }),
  );
  // The 0 covers the empty list, for which `Math.max` would return -Infinity. The limit applies to
  // the largest single shift, not to the sum.
  expect(Math.max(0, ...shifts)).toBeLessThan(0.05);
});

test("keeps the typed number and the chosen package on return, and reloads the prices", async ({ page, market }) => {
  await page.goto("/topup-view");
  const open = () => page.getByRole("button", { name: /^Pulsa & Paket Data/ }).click();
  // Matches the package only while it is selected, so finding it proves the choice and not just
  // the offer.
  const chosen = page.getByRole("button", { name: /^Internet 40 GB/, pressed: true });
  await open();
  await number(page).fill("081234567001");
  await page.getByRole("tab", { name: "Paket Data" }).click();
  await page.getByRole("button", { name: /^Internet 40 GB/ }).click();
  await page.goBack();
  await expect(title(page, "Top Up Game & Voucher Game")).toBeVisible();
  await open();
  await expect(number(page)).toHaveValue("081234567001");
  await expect(chosen).toBeInViewport();
  await expect(button(page, "Selanjutnya")).toBeEnabled();
  // One load for each time the page was opened: prices can change, so the kept ones must not be
  // reused without asking.
  await expect.poll(() => market.requests("GET", "/voucher-topup/data-nusasel")).toHaveLength(2);
  // The number is the same as before, so its check isn't repeated.
  expect(await market.requests("GET", checks)).toHaveLength(1);
});

test("reports an unknown outcome without a response, and leads to the transactions", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await toPaymentOf(page, /^Pulsa 10\.000/);
  // The server carries out the order, but the app never hears of it.
  await market.rule({ method: "POST", path: "/voucher-topup/checkout/1", drop: true, acts: true });
  await button(page, "Bayar").click();
  await expect(page.getByText("Cek Dulu Pesananmu")).toBeVisible();
  await button(page, "Tutup").last().click();
  const menu = page.getByRole("navigation", { name: "Menu utama" });
  await expect(menu.getByRole("button", { name: "Transaksi" })).toHaveAttribute("aria-current", "page");
  // The app must not send the order again by itself, since the first one exists and the buyer
  // would have two.
  expect(await market.requests("POST", "/voucher-topup/checkout/1")).toHaveLength(1);
});

test("returns to the checkout after signing in again at the order", async ({ page, market, signIn }) => {
  await signIn();
  await page.goto("/");
  await page.getByRole("button", { name: /^Pulsa & Paket Data/ }).click();
  await toPaymentFrom(page, /^Pulsa 25\.000/);
  // The expired session affects one request only, so the same order goes through after signing in.
  await market.rule({ method: "POST", path: "/voucher-topup/checkout/2", ...sessionEnded });
  await button(page, "Bayar").click();
  await signInAs(page);
  // "Bayar" is tapped right away: number, product and payment method must have survived the detour
  // to the sign-in page.
  await button(page, "Bayar").click();
  await expect(page.getByRole("img", { name: "QRIS" })).toBeVisible();
});

test("reports a refusal, and offers to reload the prices when they have changed", async ({ page, market, signIn }) => {
  await signIn();
  await toPaymentOf(page, /^Pulsa 50\.000/);
  const order = { method: "POST", path: "/voucher-topup/checkout/3" };
  // The rule is used up by the first order. The second one gets the sandbox's own answer, which
  // reports the changed price.
  await market.rule({ ...order, times: 1, status: 422, body: { success: false, message: null } });
  await button(page, "Bayar").click();
  await expect(page.getByText("Terjadi kesalahan, silahkan coba lagi")).toBeVisible();
  await button(page, "Tutup").last().click();

  await button(page, "Bayar").click();
  await button(page, "Muat Ulang").click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // The reload keeps the chosen product and shows its new price, so the buyer sees what he agrees
  // to.
  await expect(page.getByRole("button", { name: /^Pulsa 50\.000/, pressed: true })).toContainText("Rp50.500");
  await expect(number(page)).toHaveValue("081234567001");
  await expect(button(page, "Selanjutnya")).toBeEnabled();

  // Eight digits, two fewer than the minimum.
  await number(page).fill("08123456");
  await expect(page.getByText("Nomornya belum lengkap. Minimal 10 angka ya.")).toBeVisible();
});

// Creates one test for each way to notice the new price: by the tap that would order, or by a step
// back.
for (const [when, goOn] of Object.entries({
  "before the order": (page: Page) => button(page, "Bayar").click(),
  "when the buyer returns to the confirmation": (page: Page) => page.goBack(),
})) {
  test(`orders nothing when the price has risen, and says so ${when}`, async ({ page, market, signIn }) => {
    await signIn();
    await toPaymentOf(page, /^Pulsa 10\.000/);
    const data = { product: { id: 1, name: "Pulsa 10.000", price: 12_000, status: "enabled" }, payment_methods: [] };
    // Changes only the answer to GET, by which the app reads the price. An order would be a POST
    // to the same path and would still be recorded.
    await market.rule({ method: "GET", path: "/voucher-topup/checkout/1", body: { success: true, data } });
    await goOn(page);
    await expect(page.getByText("Harga produk ini baru saja berubah. Cek lagi ya.")).toBeVisible();
    expect(await market.requests("POST", "/voucher-topup/checkout/1")).toEqual([]);
  });
}

test("disables “Selanjutnya” until a changed price has loaded, and closes no other page", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await toPaymentOf(page, /^Pulsa 50\.000/);
  // Acts like a tap on a notification, which opens a product's page on top of whatever is open.
  const openProduct = () => market.push({ when: "tap", data: { category: "snatch", product_id: goods.id } });
  const product = page.getByRole("heading", { name: goods.title });
  // The delay of a second leaves time to open the product before the answer to the order arrives.
  await market.rule({ method: "POST", path: "/voucher-topup/checkout/3", delay: 1000 });
  await button(page, "Bayar").click();
  await openProduct();
  await expect(page.getByText("Harga produk ini baru saja berubah. Cek lagi ya.")).toBeVisible();
  // The late answer belongs to the checkout below. It may show its message, but must neither close
  // the product's page nor open a dialog over it.
  await expect(product).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await page.goBack();

  const prices = { method: "GET", path: "/voucher-topup/pulsa-nusasel" };
  // The first reload fails after a second. The message that the prices have loaded can therefore
  // only follow a further request.
  await market.rule({ ...prices, times: 1, delay: 1000, status: 500 });
  await button(page, "Muat Ulang").click();
  await openProduct();
  await expect(page.getByText("Harga terbaru sudah dimuat.")).toBeVisible();
  await expect(product).toBeVisible();
  // Has to be set before the step back, which loads the prices again. The delay makes the disabled
  // button observable.
  await market.rule({ ...prices, times: 1, delay: 1000 });
  await page.goBack();
  await expect(title(page, "Pulsa & Paket Data")).toBeVisible();
  await expect(button(page, "Selanjutnya")).toBeDisabled();
  await expect(page.getByRole("button", { name: /^Pulsa 50\.000/, pressed: true })).toContainText("Rp50.500");
  // The button becomes usable only when the delayed prices have arrived.
  await expect(button(page, "Selanjutnya")).toBeEnabled();
});

test("keeps a guest's chosen voucher after signing in", async ({ page }) => {
  // another member has used the phone before, and the session has expired
  await page.addInitScript(() => localStorage.setItem("velunda.member_id", "2"));
  await page.goto("/topup-game-checkout?is_voucher=true&category_slug=voucher-saku-play");
  await page.getByRole("button", { name: /^50 Poin/ }).click();
  await button(page, "Pembayaran").click();
  await signInAs(page);
  await expect(title(page, "Voucher Game")).toBeVisible();
  // The payment can be opened without choosing again, so the voucher was kept while the guest
  // signed in.
  await button(page, "Pembayaran").click();
  await expect(title(page, "Pembayaran voucher")).toBeVisible();
});

test("finds a contact by number or name, and explains how to allow access to the contacts", async ({ page }) => {
  await page.goto("/topup-pulsa-checkout");
  await button(page, "Pilih dari kontak").click();
  await page.getByLabel("Cari Kontak").fill("0813");
  await expect(page.getByRole("button", { name: "Bima Contoh" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Ayu Contoh" })).toHaveCount(0);
  // Written in lower case on purpose: the search must find "Ayu Contoh" regardless of case.
  await page.getByLabel("Cari Kontak").fill("ayu");
  await page.getByRole("button", { name: "Ayu Contoh" }).click();
  await expect(number(page)).toHaveValue("081200000001");
  // A number taken from a contact must be checked like a typed one, which shows in the provider's
  // logo.
  await expect(page.getByRole("img", { name: "Nusasel" })).toBeVisible();

  // Changes the permission while the page is open, so the app has to ask for it anew at the next
  // tap.
  await page.evaluate(() => window.sandbox?.setPermission("contacts", "denied"));
  await button(page, "Pilih dari kontak").click();
  await expect(page.getByText("Izinkan akses kontak di pengaturan ponselmu dulu ya.")).toBeVisible();
});
