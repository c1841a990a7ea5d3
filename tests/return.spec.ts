/*
 * Follows complained orders through the return of a product, its exchange, the seller's fine, the
 * choice of a return address and the return of a game account. Each test takes an order from the
 * sandbox's starting data, signs in as one party, and moves the complaint on with
 * `market.complaint` where something outside the page has to happen. The helpers `sendBack` and
 * `payFine` hold steps that several tests share; each expects a page that already shows its first
 * button.
 */
import { onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { findOrder } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

const [buyer, seller] = [1, 2];
/**
 * Whether the store is certified decides the course of the complaint: the tests below expect a
 * refund for `false` and an exchange for `true`.
 */
const complained = (isCertified: boolean) =>
  findOrder(
    ({ order, part, state }) =>
      order.buyer.id === buyer && state === "complained" && part.store.isCertified === isCertified,
  ).part;
const [broken, exchanged] = [complained(false), complained(true)];
/**
 * Only the store's owner matters here, as this order is opened from the seller's side. Orders
 * without a complaint drop out through `?.`.
 */
const fined = findOrder(({ part }) => part.store.owner.id === seller && part.complaint?.stage === "fined").part;

const open = (page: Page, id: number, isPurchase = true) =>
  page.goto(`/transaction?transaction_id=${id}&is_purchase=${isPurchase}`);
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const complaint = (page: Page) => page.getByRole("region", { name: "Detail Status Komplain" });

/**
 * Fills in and submits the return form, then closes the success message. With `signsInAgain`, the
 * caller must have set a rule that ends the session at the first submit. The helper then signs in,
 * checks that the receipt number survived, and submits again without choosing the courier anew.
 */
async function sendBack(page: Page, receipt: string, { signsInAgain = false } = {}) {
  await button(page, "Input Resi").click();
  await expect(button(page, "Submit")).toBeDisabled();
  // as slowly as people type: a tap within half a second after the one on "Input Resi" could count as a double tap
  await page.getByRole("textbox", { name: "Nomor Resi" }).pressSequentially(receipt, { delay: 60 });
  // The receipt number alone is not enough. The button stays disabled until a courier is chosen,
  // too.
  await expect(button(page, "Submit")).toBeDisabled();
  // one tap opens the choice, although the open keyboard leaves little space for the form
  await page.evaluate(() => window.sandbox?.setKeyboardHeight(300));
  // `tap()` sends touch events, where `click()` would act as a mouse. The keyboard goes down only
  // after the tap, so the tap meets the cramped layout.
  await page.getByRole("textbox", { name: "Kurir" }).tap();
  await page.evaluate(() => window.sandbox?.setKeyboardHeight(0));
  await page
    .getByRole("dialog")
    .getByRole("button", { name: /^sahabat/i })
    .click();
  await button(page, "Submit").click();
  if (signsInAgain) {
    await signInAs(page);
    await expect(page.getByRole("textbox", { name: "Nomor Resi" })).toHaveValue(receipt);
    await button(page, "Submit").click();
  }
  await expect(page.getByText("Input Nomor Resi Sukses")).toBeVisible();
  await button(page, "Tutup").last().click();
}

test("lets the buyer return a product from the page of the order, and refunds it", async ({ page, market, signIn }) => {
  const { id } = broken;
  await signIn();
  await open(page, id);
  await expect(complaint(page)).toContainText("Menunggu Konfirmasi Seller");
  // From here to the return form, the page is not reloaded. The region has to follow each new
  // stage on its own.
  await market.complaint(id, "fined");
  await expect(complaint(page)).toContainText("Retur Menunggu Seller memberikan alamat");
  await market.complaint(id, "toReturn");
  await expect(complaint(page)).toContainText("Retur Input Resi");
  await sendBack(page, "RT-2201-77");

  await expect(complaint(page)).toContainText("RT-2201-77");
  await button(page, "Lacak Pengiriman").click();
  await expect(page.getByRole("heading", { name: "Lacak Retur" })).toBeVisible();
  await expect(page.getByText("Paket diterima di gerai")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("region", { name: "Detail Pengiriman Retur" })).toContainText("Sahabat Paket");

  await market.complaint(id, "returned");
  await market.complaint(id, "ended");
  await expect(page.getByText("Pesanan Selesai")).toBeVisible();
  await page.goto("/profile/withdraw");
  await expect(page.getByText(`Penyelesaian komplain ${broken.items[0]!.product.title}`)).toBeVisible();
  // The expected balance is 2,500,000 plus the price of the first item. With a price of 150,000
  // that is 2,650,000, which the Indonesian format writes as "2.650.000".
  const balance = 2_500_000 + broken.items[0]!.price;
  await expect(page.getByRole("region", { name: "Saldo" })).toContainText(balance.toLocaleString("id-ID"));
});

test("exchanges a product that was returned to a certified store", async ({ page, market, signIn }) => {
  const { id } = exchanged;
  await signIn();
  await open(page, id);
  await expect(complaint(page)).toContainText("Tukar Barang (Retur)");

  // The page of the complaint offers the next step, too. The buyer can send the product back even if the response lacks
  // the record of the return.
  await page.route(`**/purchase/detail/v2/${id}`, async (route) => {
    // `route.fetch()` still asks the sandbox, so the rest of the answer stays real. Only the
    // record of the return is blanked, and an answer without complaint data passes unchanged.
    const answer = await (await route.fetch()).json();
    if (answer.data?.complain_official_store) answer.data.complain_official_store.return = null;
    await route.fulfill({ json: answer });
  });
  // Ends the session at the submit of the receipt, which `signsInAgain` below relies on.
  await market.rule({ method: "POST", path: "/complaint/input-receipt/*", ...sessionEnded });
  await page.goto(`/transaction/complaint?id_invoice_toko=${id}&is_buyer=true`);
  await sendBack(page, "RT-2201-78", { signsInAgain: true });
  // Needs the same pattern as `page.route`. From here on the app gets the unedited answer,
  // including the return that was just sent.
  await page.unroute(`**/purchase/detail/v2/${id}`);
  await open(page, id);
  await expect(button(page, "Lacak Pengiriman Retur")).toBeVisible();
  await market.complaint(id, "replacing");
  await market.complaint(id, "replaced");
  await expect(complaint(page)).toContainText("Barang pengganti telah sampai di kamu.");
  await button(page, "Selesaikan Komplain").click();
  await button(page, "Konfirmasi").click();
  await expect(page.getByText("Pesanan Selesai")).toBeVisible();
});

/** Chooses a bank transfer for the fine, and waits for the account number. */
async function payFine(page: Page) {
  await button(page, "Pilih Pembayaran").click();
  // The button can carry any of three labels, so the helper does not depend on the state in which
  // the payment form opens.
  await page.getByRole("button", { name: /Pilih Metode Pembayaran|Lainnya|Ganti/ }).click();
  await page.getByRole("radio", { name: "BCA Virtual Account" }).click();
  await button(page, "Selanjutnya").click();
  await button(page, "Bayar Denda").click();
  await expect(page.getByText(/^39010\d+$/)).toBeVisible();
}

test("lets the seller pay the fine from the order, and get the product back", async ({ page, market, signIn }) => {
  await signIn("penjual@velunda.test");
  await open(page, fined.id, false);
  await expect(complaint(page)).toContainText("Retur Menunggu Pembayaran Denda");
  await button(page, "Bayar Denda").click();
  await payFine(page);

  // the seller returns later, and can continue the same payment
  await open(page, fined.id, false);
  await expect(button(page, "Lanjut Bayar")).toBeVisible();

  // after the time to pay, the seller can start a new payment
  const charge = "**/complaint/show/charges/*";
  await page.route(charge, async (route) => {
    const answer = await (await route.fetch()).json();
    // The app's time text has no zone and is written as UTC+7, so seven hours are added, plus four
    // seconds until the payment ends. At 03:00:00 UTC the result ends in "10:00:04"; the next line
    // cuts off the milliseconds and the "Z" and puts a space for the "T".
    const end = new Date(Date.now() + 7 * 3_600_000 + 4_000).toISOString();
    answer.data.payment_expired_at = end.slice(0, 19).replace("T", " ");
    await route.fulfill({ json: answer });
  });
  await page.reload();
  // Has to pass within those four seconds. The next check then waits, without a reload, for the
  // button that starts a new payment.
  await expect(button(page, "Lanjut Bayar")).toBeVisible();
  await expect(button(page, "Bayar Denda")).toBeVisible();
  // Without the edited end time, the reload shows the payment as still open, and the seller can
  // continue it.
  await page.unroute(charge);
  await page.reload();
  await button(page, "Lanjut Bayar").click();
  await expect(page.getByText(/^39010\d+$/)).toBeVisible();
  // Asks for the following stage instead of naming one. The open payment page must notice it
  // without a reload.
  await market.complaint(fined.id, "next");
  await expect(page.getByText("Selamat, Pembayaran Denda Kamu Berhasil!")).toBeVisible();

  await market.complaint(fined.id, "returned");
  await open(page, fined.id, false);
  await button(page, "Selesaikan Komplain").click();
  await button(page, "Konfirmasi").click();
  await expect(page.getByText("Pesanan Selesai")).toBeVisible();
});

test("sends the chosen address for the return, even after an expired session", async ({ page, market, signIn }) => {
  const email = "penjual@velunda.test";
  const book = { method: "GET", path: "/profile/address" };
  const [home] = await onAnotherPhone(market, ["GET", book.path], undefined, email);
  // Borrows the region, the postal code and the recipient from an address that the seller already
  // has, so the new one differs only in its alias, street and selection.
  const { province_id, city_id, district_id, postal_code, receipient_as, receipient_phone } = home;
  const place = { province_id, city_id, district_id, postal_code, receipient_as, receipient_phone };
  // `is_selected: "0"` leaves the earlier address selected. The page must therefore start with
  // "Gudang", and show "Kios" only after the choice.
  const stall = { ...place, address_alias: "Kios", address_name: "Jl. Melati No. 5", is_selected: "0", notes: "" };
  const { id } = await onAnotherPhone(market, ["POST", book.path], stall, email);

  await signIn(email);
  await market.rule({ ...book, times: 1, status: 500, body: { success: false, message: "Coba sebentar lagi." } });
  await page.goto(`/transaction/charge-payment-complaint?transaction_id=${fined.id}`);
  await expect(page.getByText("Coba sebentar lagi.")).toBeVisible();
  await button(page, "Coba Lagi").click();
  const returned = page.getByRole("region", { name: "Alamat Retur" });
  await expect(returned).toContainText("Gudang");
  await button(page, "Pilih Alamat Lain").click();
  await page.getByRole("dialog").getByRole("button", { name: /Kios/ }).click();
  await expect(returned).toContainText("Kios");

  // This time the address list fails when the dialog asks for it. After the sign-in, the dialog
  // has to be open again on the same page.
  await market.rule({ ...book, ...sessionEnded });
  await button(page, "Pilih Alamat Lain").click();
  await signInAs(page, email);
  await expect(page).toHaveURL(/charge-payment-complaint/);
  await expect(page.getByRole("dialog")).toContainText("Kios");
  // "Back" must close just the dialog and keep the address chosen before the session ended.
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(returned).toContainText("Kios");

  await payFine(page);
  const sent = await market.requests("POST", /complaint\/payment\/charges/);
  // The id came from the response to the POST on the other phone. Form fields are text, hence
  // `String(id)`; the one-element array also rules out a second payment.
  expect(sent).toMatchObject([{ fields: { address: String(id) } }]);
});

test("returns a game account with its current password", async ({ page, market, signIn }) => {
  const { id } = findOrder(
    ({ order, part, state }) =>
      order.buyer.id === buyer && state === "arrived" && part.items[0]?.product.game?.sells === "Akun",
  ).part;
  // The order starts as arrived, without being complained about, so this must come before the
  // complaint can move to a stage.
  await market.order(id, "complained");
  await market.complaint(id, "toReturn");
  await signIn();
  await open(page, id);
  await expect(complaint(page)).toContainText("Menunggu Retur Akun");
  await button(page, "Kirim Credential Akun").click();
  await page.getByRole("textbox", { name: "Password" }).fill("Baru#2027");
  await page.getByRole("textbox", { name: "PIN Game" }).fill("481516");
  const path = /complaint\/receipt\/charges/;
  // Limited to the dialog, because the button that opened it has the same name. The double click
  // tests that the password is sent once.
  await page.getByRole("dialog").getByRole("button", { name: "Kirim Credential Akun" }).dblclick();
  await expect(page.getByText("Retur Akun Game Berhasil")).toBeVisible();
  await expect(page.getByText("Retur berhasil dikonfirmasi.")).toHaveCount(0);
  // Fails on a second request as well, since the lengths of the arrays must agree.
  expect(await market.requests("POST", path)).toMatchObject([{ fields: { "trading_data[password]": "Baru#2027" } }]);
});
