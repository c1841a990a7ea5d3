/*
 * Plays the seller's and the buyer's side of a delivery: entering a receipt number, requesting a
 * pickup, replacing a booked courier's barcode and following the parcel. The order parts are
 * looked up in the sandbox data when the module loads, and their ids then go into page addresses,
 * market rules and request checks. Where a test needs a delay, a lost response or an error, it
 * sets a rule on `market` before the step that sends the request. The seller's tests share a
 * sign-in hook, while the tracking test signs in by itself to see its own purchases.
 */
import { expect, type Page, test } from "./journey";
import { findOrder } from "./sandboxData";

const seller = 2;
/**
 * A part without a courier is tested as an empty string, which the anchored patterns below don't
 * match. The `!!` makes a missing and an empty booking code both count as not booked.
 */
const toShip = (courier: RegExp, isBooked = false) =>
  findOrder(
    ({ part, state }) =>
      part.store.owner.id === seller &&
      state === "packing" &&
      courier.test(part.courier?.code ?? "") &&
      !!part.bookingCode === isBooked,
  ).part;
const regular = toShip(/^lintas/);
const sameDay = toShip(/^gosend/);
const booked = toShip(/^sahabat/, true);

/**
 * Exact, because a name otherwise matches as a substring, ignoring case: "Lihat" would also find
 * "Lihat Detail".
 */
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const receipt = (page: Page) => page.getByRole("textbox", { name: "Nomor Resi" });
const openReceipt = (page: Page) => page.goto(`/transaction/input-receipt?transaction_id=${regular.id}`);

test.describe("a seller", () => {
  test.beforeEach(({ signIn }) => signIn("penjual@velunda.test"));

  test("sends the scanned receipt number once, with the courier of the order", async ({ page, market }) => {
    await openReceipt(page);
    // Without `window.sandbox`, `?.` skips this call silently, and the test fails only at the
    // value check below.
    await page.evaluate(() => window.sandbox?.showBarcode("LN-4471-90"));
    await button(page, "Scan Resi").click();
    // a slow machine reads only a few pictures in a second
    await expect(receipt(page)).toHaveValue("LN-4471-90", { timeout: 20_000 });

    // the request must not name another courier that was chosen and then dropped
    const otherCourier = page.getByRole("switch", { name: "Ganti Kurir Pengiriman" });
    await otherCourier.check();
    await page.getByRole("textbox", { name: "Kurir" }).click();
    await page
      .getByRole("dialog")
      .getByRole("button", { name: /^sahabat/i })
      .click();
    await expect(page.getByRole("textbox", { name: "Pilih Pengiriman" })).toBeVisible();
    await otherCourier.uncheck();

    const path = `/sale/receipt/${regular.id}`;
    // The delay keeps the first request open while the second click arrives. With an instant
    // response the form might already be gone, and a missing guard against double taps could stay
    // unnoticed.
    await market.rule({ method: "POST", path, delay: 300 });
    await button(page, "Submit").dblclick();
    await expect(page.getByText("Pesanan sudah dalam pengiriman.")).toBeVisible();
    // For arrays, `toMatchObject` also compares the length, so a second request fails here, while
    // further fields of the one request are ignored.
    expect(await market.requests("POST", path)).toMatchObject([
      { fields: { courier: regular.courier?.code, receipt_number: "LN-4471-90" } },
    ]);
  });

  test("can correct a refused receipt number, and sees that a number was saved even without a response", async ({
    page,
    market,
  }) => {
    await openReceipt(page);
    await receipt(page).fill("12");
    await button(page, "Submit").click();
    await expect(page.getByText("Nomor resi tidak valid.")).toBeVisible();
    await button(page, "Tutup").last().click();
    await expect(receipt(page)).toHaveValue("12");

    await receipt(page).fill("LN447190");
    // With `acts` and `drop` together, the market saves the number but the page gets no response,
    // so the success text can't rest on the answer to this request.
    await market.rule({ method: "POST", path: `/sale/receipt/${regular.id}`, drop: true, acts: true });
    await button(page, "Submit").click();
    await expect(page.getByText("Input Nomor Resi Sukses")).toBeVisible();
  });

  test("can't switch to another courier without choosing one, and learns of a cancelled order at once", async ({
    page,
    market,
  }) => {
    await openReceipt(page);
    await receipt(page).fill("LN447190");
    await page.getByRole("switch", { name: "Ganti Kurir Pengiriman" }).check();
    await expect(page.getByRole("textbox", { name: "Kurir" })).toBeVisible();
    await button(page, "Submit").click();
    await expect(page.getByText("Pilih kurir pengganti dulu ya.")).toBeVisible();

    // The order changes before the push message goes out, so an app that loads the order again on
    // the message already finds it declined.
    await market.order(regular.id, "declined");
    const data = JSON.stringify({ category: "status_transaction", role: "seller", invoice_id: regular.id });
    await market.push({ when: "foreground", data: { data } });
    await expect(page.getByText("Pesanan Sudah Dibatalkan")).toBeVisible();
    // Covers the whole test: the tap on "Submit" without a chosen courier must not have sent
    // anything either.
    expect(await market.requests("POST", `/sale/receipt/${regular.id}`)).toEqual([]);
  });

  test("requests a pickup once for a double tap, and sees the barcode if a courier is already booked", async ({
    page,
    market,
  }) => {
    await page.goto(`/transaction/pickup-request?transaction_id=${sameDay.id}`);
    const path = `/sale/request_pickup/${sameDay.id}`;
    await market.rule({ method: "POST", path, delay: 300 });
    await button(page, "Kirim Request Pick-up").dblclick();
    await expect(page.getByText("Request pickup berhasil dikirim.")).toBeVisible();
    expect(await market.requests("POST", path)).toHaveLength(1);

    await page.goto(`/transaction?transaction_id=${booked.id}&is_purchase=false`);
    await page.getByText("Jangan Tampilkan Peringatan Ini Lagi").click();
    await button(page, "OK").click();
    await button(page, "Lihat Detail").last().click();
    await expect(page.getByRole("img", { name: `Barcode ${booked.bookingCode}` })).toBeVisible();
    await button(page, "Ganti Resi Manual").click();
    await receipt(page).fill("SP0099881");
    await button(page, "Submit").click();
    await button(page, "Tutup").last().click();
    await expect(page.getByText("SP0099881")).toBeVisible();
    // After a reload, the new status can't be a leftover in the page's memory.
    await page.reload();
    await expect(page.getByText("Dalam Pengiriman")).toBeVisible();
  });
});

test("shows the tracking of GoSend, Deliveree and Lintas, and offers a retry", async ({ page, market, signIn }) => {
  await signIn();
  const sending = (courier: RegExp) =>
    findOrder(({ order, part, state }) => {
      return order.buyer.id === 1 && state === "sending" && courier.test(part.courier?.code ?? "");
    }).part;
  // Each call is a full navigation, which clears away the dialog or iframe of the courier before.
  const open = async (courier: RegExp) => {
    const { id } = sending(courier);
    await page.goto(`/transaction?transaction_id=${id}&is_purchase=true`);
    await button(page, "Lihat Detail").last().click();
  };
  await open(/^gosend/);
  await expect(page.getByText("Mengantar Pesanan", { exact: true })).toBeVisible();
  await button(page, "Live Tracking").click();
  await expect(page.frameLocator("iframe").getByText("Posisi Kurir")).toBeVisible();
  await open(/^deliveree/);
  await button(page, "Lihat").click();
  await expect(page.getByRole("dialog").locator("img")).toBeVisible();

  const tracking = { method: "GET", path: `/order/tracking/${sending(/^lintas/).id}/main` };
  // Fails one request only, so that "Coba Lagi" gets the real tracking. The rule has to exist
  // before `open` loads the order.
  await market.rule({ ...tracking, times: 1, status: 500, body: {} });
  await open(/^lintas/);
  await button(page, "Coba Lagi").click();
  await expect(page.getByText("Paket diterima di gerai", { exact: false })).toBeVisible();
});
