/*
 * Orders phone credit through the feature page of `/kit` and checks what the buyer sees after each
 * kind of answer. `chooseTopUp` leads up to the payment button, and a rule set before the tap on
 * it decides how the server responds. The recorded requests then show how many orders were sent.
 * The tests need a signed-in user, because they begin with an order or with the steps towards it.
 */
import { expect, type Page, test } from "./journey";

const checkout = "/voucher-topup/checkout/1";
const pay = (page: Page) => page.getByRole("button", { name: "Bayar dengan QRIS" });

/**
 * Takes the number from a contact instead of typing it. The products are chosen last, after the
 * number is known.
 */
async function chooseTopUp(page: Page, product = "Pulsa 10.000") {
  await page.goto("/kit?group=features");
  await page.getByRole("button", { name: "Isi pulsa" }).click();
  await page.getByRole("button", { name: "Pilih dari kontak" }).click();
  await page.getByRole("button", { name: "Ayu Contoh" }).click();
  await page.getByText(product).click();
}

test("a double tap orders once; another order asks before it takes the place of the unpaid one", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await chooseTopUp(page);
  await market.rule({ method: "POST", path: checkout, delay: 300 });
  // The first request is still waiting for its delayed response when the second tap arrives.
  await pay(page).dblclick();
  await expect(page.getByText("Pesanan 2 dibuat.")).toBeVisible();
  // The message above shows that the order is complete. Whatever is left in `more` would be a
  // second order from the double tap.
  const [order, ...more] = await market.requests("POST", checkout);
  expect(more).toEqual([]);
  expect(order?.fields).toEqual({
    payment_method: "QRIS",
    additional_data: ["081200000001"],
    is_using_balance: "false",
  });

  // Order 2 is still unpaid, so this tap brings up a question instead of a new order.
  await pay(page).click();
  await expect(page.getByText(/^Ada transaksi QRIS Kamu yang belum dibayar sebesar Rp11\.581\. /)).toBeVisible();
  await page.getByRole("button", { name: "Ganti Pembayaran" }).click();
  await pay(page).click();
  await page.getByRole("button", { name: "Lanjutkan" }).click();
  await expect(page.getByText("Pesanan 3 dibuat.")).toBeVisible();
  // One request for order 2 and one for order 3. The tap that only led to the question sent none.
  expect(await market.requests("POST", checkout)).toHaveLength(2);
});

test("an order without an answer is never called failed: the user is sent to his transactions", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await chooseTopUp(page);
  // The body is HTML and not the usual JSON, so the app can't tell whether the order exists. It
  // must not claim a failure, which could lead the buyer to order twice.
  await market.rule({ method: "POST", path: checkout, status: 502, body: "<h1>Bad Gateway</h1>" });
  await pay(page).click();
  await expect(page.getByText("Cek Dulu Pesananmu")).toBeVisible();
  await page.getByRole("button", { name: "Tutup", exact: true }).last().click();
  const menu = page.getByRole("navigation", { name: "Menu utama" });
  await expect(menu.getByRole("button", { name: "Transaksi" })).toHaveAttribute("aria-current", "page");
});

test("a refusal is explained; a changed price is loaded again before the user chooses anew", async ({
  page,
  market,
  signIn,
}) => {
  await signIn();
  await chooseTopUp(page);
  // Without a message from the server, the app falls back to its own general text. The rule covers
  // only this product's path, so the order for 50.000 below reaches the sandbox's own answer.
  await market.rule({ method: "POST", path: checkout, status: 422, body: { success: false, message: null } });
  await pay(page).click();
  await expect(page.getByText("Terjadi kesalahan, silahkan coba lagi")).toBeVisible();
  await page.getByRole("button", { name: "Tutup", exact: true }).last().click();

  await page.getByText("Pulsa 50.000, Rp49.500").click();
  await pay(page).click();
  await page.getByRole("button", { name: "Muat Ulang" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await page.getByRole("button", { name: "Isi pulsa" }).click();
  // The price went from Rp49.500 to Rp50.500, and the product is still the chosen one after the
  // reload.
  await expect(page.getByRole("radio", { name: "Pulsa 50.000, Rp50.500" })).toBeChecked();
});

test("contacts are found by name or number; nobody shows without permission", async ({ page, signIn }) => {
  await signIn();
  await page.goto("/kit?group=features");
  await page.getByRole("button", { name: "Isi pulsa" }).click();
  await page.getByRole("button", { name: "Pilih dari kontak" }).click();
  await page.getByLabel("Cari Kontak").fill("0813");
  await expect(page.getByRole("button", { name: "Ayu Contoh" })).toHaveCount(0);
  await expect(page.getByRole("button", { name: "Bima Contoh" })).toBeVisible();
  await page.goBack();

  // Access is withdrawn after the contacts were already shown once, so the app must not go on
  // showing the earlier list.
  await page.evaluate(() => window.sandbox?.setPermission("contacts", "denied"));
  await page.getByRole("button", { name: "Pilih dari kontak" }).click();
  await expect(page.getByText("Oops, Belum Ada Data Kontak")).toBeVisible();
});
