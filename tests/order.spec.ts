/*
 * Takes single orders through their life on the order page, for buyer and seller: finishing,
 * cancelling, rejecting, paying, handing over a game account and viewing the invoice. The helpers
 * at the top choose an order by its state and open its page. `market.rule` prepares a refusal, a
 * delay or a lost response and has to come before the click that sends the request, while
 * `market.order` changes an order behind the app's back. Many tests check both sides: what the
 * page tells the member, and which requests reached the market.
 */
import type { OrderState } from "../sandbox/world/orders";
import { expect, type Page, test } from "./journey";
import { findOrder } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * Member ids in the sandbox, compared with the buyer of an order and the owner of a store.
 */
const [buyer, seller] = [1, 2];
/**
 * Returns the id of the part, which the pages take as transaction_id. With the defaults, the first
 * item must not belong to a game and the store must not be certified. Orders with a request to
 * cancel are left out, because the tests below need one that can still be finished or cancelled.
 */
const bought = (wanted: OrderState, { game = "", isCertified = false } = {}) =>
  findOrder(
    ({ order, part, state }) =>
      order.buyer.id === buyer &&
      state === wanted &&
      (part.items[0]?.product.game?.sells ?? "") === game &&
      part.store.isCertified === isCertified &&
      !part.cancelRequest,
  ).part.id;
/**
 * The courier matters only without a game: sold("packing") needs "lintas:reg", whereas a search
 * with the game "Akun" accepts every courier, or none.
 */
const sold = (wanted: OrderState, { game = "", courier = "lintas:reg" } = {}) =>
  findOrder(
    ({ part, state }) =>
      part.store.owner.id === seller &&
      state === wanted &&
      (part.items[0]?.product.game?.sells ?? "") === game &&
      (game || part.courier?.code === courier),
  ).part.id;

/**
 * `isPurchase` chooses between the buyer's and the seller's view of the same order.
 */
const open = (page: Page, id: number, isPurchase = true) =>
  page.goto(`/transaction?transaction_id=${id}&is_purchase=${isPurchase}`);
/**
 * The exact name matters here, since "Batalkan" is also part of "Batalkan Pesanan" and "Batalkan
 * Transaksi".
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

test("finishes an order once, and only when the server confirms it", async ({ page, market, signIn }) => {
  const id = bought("arrived");
  const finish = { method: "POST", path: `/order/finish/${id}` };
  await signIn();
  await open(page, id);
  await expect(page.getByText("Wajib video unboxing apabila mengajukan komplain.")).toBeVisible();

  // Applies to one request, so the first attempt is refused and the next one meets the rule set
  // further below.
  await market.rule({
    ...finish,
    times: 1,
    status: 422,
    body: { success: false, message: "Belum bisa diselesaikan." },
  });
  await button(page, "Selesai").click();
  await button(page, "Konfirmasi").click();
  await expect(page.getByText("Belum bisa diselesaikan.")).toBeVisible();
  // After the refusal, the order must still show its old state.
  await expect(page.getByText("Pesanan Sampai")).toBeVisible();

  // The delay keeps the request under way long enough for the second click and for the attempt to
  // go back.
  await market.rule({ ...finish, times: 1, delay: 500 });
  await button(page, "Selesai").click();
  await button(page, "Konfirmasi").dblclick();
  await page.goBack(); // "back" is blocked while money moves
  await expect(page.getByText("Pesanan berhasil diselesaikan.")).toBeVisible();
  await expect(page).toHaveURL("/");
  // One request was refused and one succeeded; a third would mean that the double click had
  // finished the order twice.
  expect(await market.requests("POST", finish.path)).toHaveLength(2);
});

test("finds out that an order was finished although there is no response", async ({ page, market, signIn }) => {
  const id = bought("arrived", { game: "Akun" });
  await signIn();
  await open(page, id);
  // The market carries out the request but sends no response, so the app cannot tell from the
  // request itself whether it worked.
  await market.rule({ method: "POST", path: `/order/finish/${id}`, drop: true, acts: true });
  await button(page, "Selesai").click();
  await button(page, "Konfirmasi").click();
  await expect(page.getByText("Pesanan berhasil diselesaikan.")).toBeVisible();
  // A single request shows that the app learned the outcome in another way than by sending the
  // request again.
  expect(await market.requests("POST", `/order/finish/${id}`)).toHaveLength(1);

  // the buyer can still open the game account later, unless it was returned for a refund
  await open(page, id);
  await button(page, "Lihat Akun").click();
  await expect(page.getByLabel("Email Akun")).toHaveValue("akun.legenda@surel.test");
});

test("hides a game account that was returned", async ({ page, market, signIn }) => {
  const id = bought("arrived", { game: "Akun" });
  await signIn();
  // The complaint has to exist before it can end, so the order is moved to "complained" first.
  await market.order(id, "complained");
  await market.complaint(id, "ended");
  await open(page, id);
  await expect(page.getByText("Pesanan Selesai")).toBeVisible();
  // Waits for the payment details before looking for the button, because a missing button proves
  // nothing while the page is still loading.
  await expect(page.getByText("Rincian Pembayaran")).toBeVisible();
  await expect(button(page, "Lihat Akun")).toHaveCount(0);
  await page.goto(`/transaction/order-history?transaction_id=${id}`);
  await expect(page.getByText("Dana dikembalikan ke saldo pembeli.")).toBeVisible();
});

test("updates the page of an order and the list of orders after a push message", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === buyer && state === "sending");
  // The payload is a JSON text inside `data`, so the app has to parse it before it can find the id
  // of the order.
  const data = JSON.stringify({ category: "status_transaction", invoice_id: part.id });
  const tell = () => market.push({ when: "foreground", data: { data } });
  await signIn();
  await page.goto("/transaction/purchase-transaction");
  // The order is still on its way, so this filter leaves it out until its state changes.
  await button(page, "Pesanan Sampai").click();
  const card = page.getByRole("article").filter({ hasText: part.items[0]!.product.title });
  // Some card must be visible first; in an empty list that is still loading, the next check would
  // pass for the wrong reason.
  await expect(page.getByRole("article").first()).toBeVisible();
  await expect(card).toHaveCount(0);
  await market.order(part.id, "arrived");
  await tell();

  await card.getByRole("button", { name: "Selesaikan" }).click();
  await expect(page.getByText("Rincian Pembayaran")).toBeVisible();
  // a screen reader announces the new state, too
  const spoken = await page.locator("[aria-live]").filter({ hasText: "Pesanan Sampai" }).elementHandle();
  await market.order(part.id, "complained");
  await tell();
  await expect(page.getByRole("main").last().getByText("Pesanan Dikomplain")).toBeVisible();
  // The handle is tied to one element, so this checks that the text changed inside the same live
  // region. A region that is replaced together with its text may not be read aloud. Reading the
  // handle does not wait, which is why the visible state is checked first.
  expect(await spoken?.textContent()).toBe("Pesanan Dikomplain");
});

test("reloads the page of an order when its deadline has passed", async ({ page, market, signIn }) => {
  const { part } = findOrder(({ order }) => order.buyer.id === buyer && order.status === "unpaid");
  await signIn();
  await open(page, part.id);
  // The deadline must be on the page before the clock moves, or there would be nothing to run out.
  await expect(page.getByText("Batal Otomatis")).toBeVisible();
  await market.order(part.id, "expired");
  // Sets the app's clock three days ahead (3 × 86,400,000 ms). No push message is sent, so the
  // passed deadline has to cause the reload.
  await page.evaluate((later) => window.sandbox?.setNow(later), new Date(Date.now() + 3 * 86_400_000).toISOString());
  await expect(page.getByText("Pesanan Dibatalkan")).toBeVisible();
});

test("keeps each page on its own order when a push message opens another order", async ({ page, market, signIn }) => {
  const [first, second] = [bought("arrived"), bought("complained")];
  await signIn();
  await open(page, first);
  await expect(page.getByText("Pesanan Sampai")).toBeVisible();
  // The category speaks of a cancelled order, but the page must show the state that the market
  // holds for it.
  const data = JSON.stringify({ category: "order_cancelled", invoice_id: second });
  await market.push({ when: "tap", data: { data } });
  await expect(page.getByText("Pesanan Dikomplain")).toBeVisible();
  await page.goBack();
  await button(page, "Selesai").click();
  await button(page, "Konfirmasi").click();
  await expect(page.getByText("Pesanan berhasil diselesaikan.")).toBeVisible();
  // The request must carry the first id. A page that had taken over the order from the message
  // would finish the second one instead.
  expect(await market.requests("POST", `/order/finish/${first}`)).toHaveLength(1);
});

test("lets the buyer ask a certified store to cancel, with their own reason", async ({ page, market, signIn }) => {
  const id = bought("confirming", { isCertified: true });
  await signIn();
  // Fails the first request for the reasons only, so that a later attempt by the app can succeed.
  await market.rule({ method: "GET", path: "/ref_reason_decline", times: 1, status: 500, body: {} });
  await open(page, id);
  await expect(page.getByText("Menunggu Konfirmasi Seller")).toBeVisible();
  await button(page, "Batalkan Pesanan").click();
  await page.getByRole("textbox", { name: "Alasan" }).click();
  await button(page, "Alasan Lainnya").click(); // the failed list of reasons has loaded by itself
  // Choosing a reason of one's own is not enough; the button stays disabled until the text is
  // filled in.
  await expect(button(page, "Batalkan Transaksi")).toBeDisabled();
  await page.getByRole("textbox", { name: "Alasan Lainnya" }).fill("Salah pilih warna barang");

  const cancel = { method: "POST", path: `/order/cancel/${id}` };
  // The refusal is in the body alone: `success` is false, and the rule sets no error status.
  await market.rule({ ...cancel, times: 1, body: { success: false, message: "Coba lagi nanti." } });
  await button(page, "Batalkan Transaksi").click();
  await button(page, "Batalkan").click();
  await expect(page.getByText("Coba lagi nanti.")).toBeVisible();
  await expect(page.getByRole("textbox", { name: "Alasan Lainnya" })).toHaveValue("Salah pilih warna barang");

  // Slows the second attempt down, so that the form can be observed while its request is under
  // way.
  await market.rule({ ...cancel, delay: 500 });
  await button(page, "Batalkan Transaksi").click();
  await button(page, "Batalkan").click();
  // While the request runs, the form is inert but keeps its text.
  await expect(page.locator("[inert] textarea")).toHaveValue("Salah pilih warna barang");
  await expect(page.getByText("Pengajuan pembatalan berhasil dikirim.")).toBeVisible();
  await expect(page).toHaveURL("/");
  // The last request is the accepted one, since the refused attempt was recorded before it.
  expect((await market.requests("POST", cancel.path)).at(-1)?.fields).toEqual({
    reason_id: "5",
    custom_reason: "Salah pilih warna barang",
  });
  await open(page, id);
  // Waits for the state of the reopened order, so that the missing button below is not just a page
  // that is still loading.
  await expect(page.getByText("Diproses", { exact: true })).toBeVisible();
  await expect(button(page, "Batalkan Pesanan")).toHaveCount(0);
});

test("lets the seller of a certified store ask to cancel, with a reason from the sellers' list", async ({
  page,
  market,
  signIn,
}) => {
  // Keeps the whole part instead of its id, because the test signs in with the address of the
  // store's owner, whoever that is.
  const { part } = findOrder(
    ({ part, state }) => state === "confirming" && part.store.isCertified && !part.cancelRequest,
  );
  await signIn(part.store.owner.email);
  await open(page, part.id, false);
  await button(page, "Batalkan Pesanan").click();
  await page.getByRole("textbox", { name: "Alasan" }).click();
  await button(page, "Stok barang habis").click();
  await button(page, "Batalkan Transaksi").click();
  await button(page, "Batalkan").click();
  await expect(page.getByText("Pengajuan pembatalan berhasil dikirim.")).toBeVisible();
  // An array must match in length too, so this also proves that a single request was sent.
  expect(await market.requests("POST", `/order/cancel/${part.id}`)).toMatchObject([{ fields: { reason_id: "11" } }]);
});

test("rejects an order only after the seller has seen the consequences", async ({ page, market, signIn }) => {
  const id = sold("packing");
  await signIn("penjual@velunda.test");
  await open(page, id, false);
  await button(page, "OK").click(); // closes the guide to shipping
  await button(page, "Lainnya").click();
  await button(page, "Batalkan Pesanan").click();
  await page.getByRole("textbox", { name: "Alasan" }).click();
  await button(page, "Stok barang habis").click();
  // This button does not reject the order yet: it leads to the warning, and two more clicks have
  // to follow.
  await button(page, "Tolak").click();
  await expect(page.getByText(/Akun kamu akan di suspend/)).toBeVisible();
  await button(page, "Batalkan Pesanan").click();
  await button(page, "Batalkan").click();
  await expect(page.getByText("Transaksi telah berhasil dibatalkan.")).toBeVisible();
  await expect(page).toHaveURL("/");
  // A rejection sends the reason as text, unlike the request to cancel, which sends the id of a
  // reason.
  expect(await market.requests("POST", `/sale/cancellation/${id}`)).toMatchObject([
    { fields: { cancellation_reason: "Stok barang habis" } },
  ]);
});

test("sends the data of a game account, and then shows the data read-only", async ({ page, market, signIn }) => {
  const id = sold("packing", { game: "Akun" });
  await signIn("penjual@velunda.test");
  await open(page, id, false);
  await button(page, "Kirim Credential Akun").click();
  const sheet = page.getByRole("dialog");
  await expect(sheet.getByText("Data ini dikirim ke pembeli. Jangan isi PIN Velunda kamu.")).toBeVisible();
  // a pasted password stays as it is, even with an invisible character
  const password = "Rahasia#1\u200b";
  // A lone space counts as empty, so the button stays disabled although the other fields are
  // filled.
  await sheet.getByLabel("Email Akun").fill(" ");
  await sheet.getByLabel("Password", { exact: true }).fill(password);
  await sheet.getByLabel("PIN Game").fill("123456");
  await expect(sheet.getByRole("button", { name: "Kirim Credential Akun" })).toBeDisabled();
  // "akun" is enough to enable the button, but it is not an address, so the error appears after
  // the press.
  await sheet.getByLabel("Email Akun").fill("akun");
  await sheet.getByRole("button", { name: "Kirim Credential Akun" }).click();
  await expect(page.getByText("Email Akun belum diisi dengan benar.")).toBeVisible();
  // An error must not cost the seller what they have typed.
  await expect(sheet.getByLabel("Password", { exact: true })).toHaveValue(password);

  // the session expires, and the same member continues after signing in again
  await button(page, "Tutup").last().click();
  // Android's keyboards add a space to a suggested address
  await sheet.getByLabel("Email Akun").fill("akun@surel.test ");
  const process = { method: "POST", path: `/sale/account-item/process/${id}` };
  // Answers the request as if the session had ended, which makes the app ask for a new sign-in
  // with the sheet still open.
  await market.rule({ ...process, ...sessionEnded });
  await sheet.getByRole("button", { name: "Kirim Credential Akun" }).click();
  await signInAs(page, "penjual@velunda.test");
  // Nothing is filled in again, so the sheet has to keep its data through the sign-in.
  await sheet.getByRole("button", { name: "Kirim Credential Akun" }).click();
  await expect(page.getByText("Pesanan Sampai")).toBeVisible();
  await button(page, "Lihat Akun").click();
  await expect(sheet.getByLabel("Email Akun")).toHaveValue("akun@surel.test");
  await expect(sheet.getByLabel("PIN Game")).toHaveValue("123456");
  await expect(sheet.getByLabel("Email Akun")).not.toBeEditable();
  // The address loses the space at its end, while the password arrives with its invisible
  // character intact.
  expect((await market.requests("POST", process.path)).at(-1)?.fields).toEqual({
    "trading_data[email]": "akun@surel.test",
    "trading_data[password]": password,
    "trading_data[pin]": "123456",
  });
});

test("offers to pay an unpaid order, but not a paid order in an unknown state", async ({ page, market, signIn }) => {
  const { part, order } = findOrder(({ order }) => order.buyer.id === buyer && order.status === "unpaid");
  await signIn();
  // Replaces the details for one request; after the reload below, the page gets the real, unpaid
  // order.
  const detail = { method: "GET", path: `/purchase/detail/v2/${part.id}`, times: 1 };
  // The date is a word that cannot be parsed, so the page also has to cope with that.
  const data = { id: part.id, status_transaction: 12, status_payment: "PAID", created_at: "kemarin" };
  await market.rule({ ...detail, body: { success: true, data } });
  await open(page, part.id);
  await expect(page.getByText("Pesanan kamu sedang kami proses.")).toBeVisible();
  await expect(button(page, "Lanjut Bayar")).toHaveCount(0);

  await page.reload();
  await page.getByRole("button", { name: /Total Bayar/ }).click();
  await expect(page.getByText("Payment Fee")).toHaveCount(2);
  await button(page, "Lanjut Bayar").click();
  await expect(page.frameLocator("iframe").getByText(order.method.name)).toBeVisible();
});

test("shows an error and a way back for another member's order", async ({ page, signIn }) => {
  await signIn();
  // `open` asks for the buyer's view by default, here for an order taken from the seller's sales.
  await open(page, sold("packing"));
  await expect(page.getByText("Pesanan tidak ditemukan.")).toBeVisible();
  // Another attempt would give the same answer, so the page should offer the way back instead.
  await expect(button(page, "Coba Lagi")).toHaveCount(0);
  await button(page, "Kembali").last().click();
  await expect(page).toHaveURL("/");
});

test("retries a failed invoice, and lets the buyer zoom, save and share it", async ({ page, market, signIn }) => {
  // Replaces the sharing functions before the app starts, because the test cannot operate the
  // system's share sheet. The name of the first shared file is stored on the body, where the test
  // can read it later.
  await page.addInitScript(() => {
    const share = (data: ShareData) => {
      document.body.dataset.shared = data.files?.[0]?.name;
      return Promise.resolve();
    };
    Object.assign(navigator, { canShare: () => true, share });
  });
  await signIn();
  await open(page, bought("finished"));
  await expect(page.getByText("Pesanan Selesai")).toBeVisible();
  // The connection is cut after the order has loaded, so it is the invoice that fails.
  await page.evaluate(() => window.sandbox?.setOnline(false));
  await button(page, "Lihat Invoice").click();
  await expect(page.getByText("Gagal Memuat")).toBeVisible();
  // Nobody presses a retry button: the return of the connection alone has to bring the invoice.
  await page.evaluate(() => window.sandbox?.setOnline(true));
  const text = page.getByText(/^Total: Rp/);
  await expect(text).toBeVisible();

  // Text without a box counts as 0 wide, so polling goes on instead of failing.
  const width = async () => (await text.boundingBox())?.width ?? 0;
  const before = await width();
  await text.dblclick();
  // Polls because the zoom may take a moment. A text that was 100 pixels wide must grow beyond
  // 200.
  await expect.poll(width).toBeGreaterThan(before * 2);

  // The wait must start before the click, or a fast download could be missed.
  const saved = page.waitForEvent("download");
  await button(page, "Lainnya").click();
  await button(page, "Simpan PDF").click();
  expect((await saved).suggestedFilename()).toMatch(/^invoice-INV-.*\.pdf$/);
  await expect(page.getByText("Invoice berhasil disimpan di Download")).toBeVisible();
  await button(page, "Lainnya").click();
  await button(page, "Bagikan").click();
  // The shared file begins with a capital letter, unlike the saved one, and both patterns are
  // case-sensitive.
  await expect(page.locator("body")).toHaveAttribute("data-shared", /^Invoice-INV-.*\.pdf$/);
  expect(await market.faults()).toEqual([]);
});

test("fills the page of an order from its card at once, and adds the buttons when all has loaded", async ({
  page,
  market,
  signIn,
}) => {
  const { part } = findOrder(({ order, state }) => order.buyer.id === buyer && state === "arrived");
  await signIn();
  // Holds back the details for two seconds. What the page shows in that time has to come from the
  // card.
  await market.rule({ method: "GET", path: `/purchase/detail/v2/${part.id}`, delay: 2_000 });
  await page.goto("/transaction/purchase-transaction");
  await button(page, "Pesanan Sampai").click();
  const card = page.getByRole("article").filter({ hasText: part.items[0]!.product.title });
  await card.getByRole("button", { name: "Selesaikan" }).click();
  await expect(page.getByText("Tanggal Pembelian")).toBeVisible();
  await expect(page.getByRole("status").filter({ hasText: "Memuat" }).first()).toBeVisible();
  // Checked while the page still reports loading: an order must not be finished on the strength of
  // the card's data alone.
  await expect(button(page, "Selesai")).toHaveCount(0);
  await expect(page.getByText("Rincian Pembayaran")).toBeVisible();
  await expect(button(page, "Selesai")).toBeEnabled();
});
