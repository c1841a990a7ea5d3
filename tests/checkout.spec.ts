/*
 * Drives the buyer's checkout in a browser against a simulated marketplace, both for a cart with
 * parcels from different stores and for a product bought directly. The test products are picked
 * from the sandbox data when the module loads, and expected totals are computed from their prices.
 * A test signs in, opens a checkout, chooses couriers with `send`, and then compares the screen or
 * the requests that `market.requests` has recorded. In between, `market.rule` makes an endpoint
 * fail, wait or end the session, so a rule has to be in place before the action that sends the
 * request. The Indonesian labels serve as selectors, which ties the tests to the wording of the
 * app.
 */
import type { Locator } from "@playwright/test";
import { insuranceFees } from "../sandbox/world/couriers";
import type { Product } from "../sandbox/world/products";
import { fillCart, onAnotherPhone } from "./anotherPhone";
import { expect, type Page, test } from "./journey";
import { returnToApp } from "./returnToApp";
import { findProduct } from "./sandboxData";
import { sessionEnded, signInAs } from "./signInAs";

/**
 * A product without a store fails here, because its missing owner counts as 0. Stock above 9
 * leaves room for the quantities that the tests order, a minimum of 1 allows a cart with a single
 * piece, and "economic" has to be offered because several tests choose a service that starts with
 * "Ekonomi".
 */
const isSent = ({ game, stock, minimumBuy, store, weight }: Product) =>
  !game &&
  stock > 9 &&
  minimumBuy === 1 &&
  weight < 3_000 &&
  (store?.owner.id ?? 0) > 2 &&
  store?.deliveries.includes("economic");
/**
 * Without variants, a product can be bought by its id alone. A product with variants also needs
 * the id of a combination in the link.
 */
const isPlain = (product: Product) => isSent(product) && !product.variants && product.price < 1_000_000;
const first = findProduct(isPlain);
/**
 * The other store is what splits the cart into two parcels. Stores are compared by identity, so
 * this relies on the products of one store sharing the same store object.
 */
const second = findProduct((product) => isPlain(product) && product.store !== first.store);
/**
 * The first combination needs 5 pieces, because the test with the quick taps reaches 5 and orders
 * that many. A product without combinations counts as having 0 and is passed over.
 */
const varied = findProduct((product) => isSent(product) && (product.variants?.combinations[0]?.stock ?? 0) >= 5);

/**
 * The Indonesian locale groups digits with dots, so 25000 becomes "Rp25.000".
 */
const rupiah = (amount: number) => `Rp${amount.toLocaleString("id-ID")}`;
/**
 * An exact name is needed where one label begins another: "Pilih Alamat" would otherwise also
 * match "Pilih Alamat Lain", and a click on two matches fails.
 */
const button = (page: Page | Locator, name: string) => page.getByRole("button", { name, exact: true });
/**
 * The expectations below take parcel 1 of the two-store cart to hold `first`, and parcel 2 to hold
 * `second`.
 */
const parcel = (page: Page, number: number) => page.getByRole("region", { name: `Pesanan ${number}` });
const sheet = (page: Page) => page.getByRole("dialog");
const toPayment = (page: Page) => button(page, "Pilih Pembayaran");
/**
 * Goes from the label up to its parent element, so that the amount beside the label can be checked
 * together with it.
 */
const row = (page: Page, label: string) => page.getByText(label, { exact: true }).locator("..");

/** Chooses the first courier of a kind of service, and returns its price. */
async function send(page: Page, from: Page | Locator, kind = /^Reguler/i): Promise<number> {
  // The button is looked up within `from`, because each parcel has its own, whereas the sheet
  // belongs to the page. A checkout with a single parcel can pass the page for both.
  await button(from, "Pilih Pengiriman").click();
  await sheet(page).getByRole("button", { name: kind }).click();
  // The sheet first lists the services and then the couriers. Without this wait, the first button
  // with a price could be taken from whatever the sheet shows at that moment.
  await expect(sheet(page).getByText("Pilih Kurir")).toBeVisible();
  const courier = sheet(page).getByRole("button", { name: /Rp/ }).first();
  // For a courier whose text contains "(Rp12.000)", this captures "12.000", and the return line
  // turns it into 12000. If no price is found, the result is 0, and a test that adds it up fails
  // at the total.
  const [, price = ""] = /\(Rp([\d.]+)\)/.exec(await courier.innerText()) ?? [];
  await courier.click();
  // The sheet has to be gone before the next call, which would otherwise find its buttons in the
  // old one.
  await expect(sheet(page)).toHaveCount(0);
  return Number(price.replaceAll(".", ""));
}

test.describe("the checkout of a cart", () => {
  test.beforeEach(async ({ market, signIn }) => {
    // The two quantities differ, so that a total that mixes up the products doesn't match.
    await fillCart(market, { [first.id]: 2, [second.id]: 1 });
    await signIn();
  });

  test("sends one order for two stores, with the courier that was chosen for each store", async ({ page, market }) => {
    await page.goto("/cart/cart-checkout");
    await toPayment(page).click();
    // No courier has been chosen yet, and the message has to appear once for each of the two
    // parcels.
    await expect(page.getByText("Pilih kurir pengiriman terlebih dahulu.")).toHaveCount(2);

    // after a change of the address, couriers have to be chosen again, but the insurance stays
    await send(page, parcel(page, 1));
    const insured = (number: number) => parcel(page, number).getByRole("switch", { name: "Asuransi Pengiriman" });
    // Insurance is switched on for parcel 2 while it has no courier yet, so the setting has to
    // outlast both the new address and the later choice of a courier.
    await insured(2).check();
    await button(page, "Pilih Alamat Lain").click();
    await sheet(page)
      .getByRole("button", { name: /Kantor/ })
      .click();
    // The old label is back, which shows that the courier chosen for the first address is gone.
    // `send` also depends on this label.
    await expect(button(parcel(page, 1), "Pilih Pengiriman")).toBeVisible();

    // Parcel 2 is served before parcel 1, and with another service. If the app sent the couriers
    // in the order of choosing, or swapped them, the request checked below would differ.
    const last = await send(page, parcel(page, 2), /^Ekonomi/i);
    await expect(insured(2)).toBeChecked();
    const delivery = last + (await send(page, parcel(page, 1)));
    const goods = 2 * first.price + second.price;
    // The fee depends on the price of the goods in the parcel, and parcel 1 isn't insured, so
    // `second.price` alone decides it.
    const insurance = insuranceFees(second.price).get("lintas")!.fee;
    await expect(page.getByText(rupiah(goods + delivery + insurance), { exact: true })).toBeVisible();

    // A second click during the transition must lead to the same page as a single one.
    await toPayment(page).dblclick();
    // The cart holds three pieces of two products, so this label counts products, not pieces.
    await expect(page.getByText("Harga Produk (2 Barang)")).toBeVisible();
    await page.getByRole("button", { name: "Pilih Metode Pembayaran" }).click();
    await page.getByRole("radio", { name: "QRIS" }).click();
    await button(page, "Selanjutnya").click();
    await button(page, "Bayar").click();
    await expect(page.getByRole("img", { name: "QRIS" })).toBeVisible();
    // Matching against an array also checks its length, so a second order would fail here. The
    // comma-separated values follow the order of the parcels: "0,1" means that parcel 1 has no
    // insurance and parcel 2 has it.
    expect(await market.requests("POST", "/order/cart/checkout")).toMatchObject([
      { fields: { address: "2", courier_code: "lintas:reg,lintas:eco", is_insurance: "0,1", is_wood_packing: "0,0" } },
    ]);

    // each store has its own card, and both cards say that they are paid together
    await page.goto("/transaction/purchase-transaction");
    const shared = page.getByText("Dibayar sekaligus dengan toko lain di invoice ini.");
    await expect(shared).toHaveCount(2);
    await page.getByRole("article").filter({ has: shared }).first().getByRole("heading").getByRole("button").click();
    await expect(page).toHaveURL(/transaction_id/);
    // Being in the viewport is more than being visible: the page has to be scrolled to the place
    // where the notice stands.
    await expect(shared.last()).toBeInViewport();
  });

  test("offers a retry for couriers and insurance fees, and doesn't continue without the fees", async ({
    page,
    market,
  }) => {
    const fees = { method: "GET", path: "/order/checkout_insurance" };
    // This rule has no `times`, so the fees keep failing until another rule for the same endpoint
    // is set below.
    await market.rule({ ...fees, status: 500 });
    // The failure applies to one request, so the first attempt to load couriers fails and the
    // retry gets the normal answer.
    await market.rule({ method: "POST", path: "/order/cart/delivery", times: 1, status: 500 });
    await page.goto("/cart/cart-checkout");
    await button(parcel(page, 1), "Pilih Pengiriman").click();
    await button(parcel(page, 1), "Coba Lagi").click();
    await send(page, parcel(page, 1));
    await send(page, parcel(page, 2));
    await parcel(page, 2).getByRole("switch", { name: "Asuransi Pengiriman" }).check();
    // With insurance switched on and its fee unknown, the total can't be known either, so the
    // payment has to stay out of reach although both couriers are chosen.
    await expect(toPayment(page)).toBeDisabled();

    await expect(button(parcel(page, 2), "Coba Lagi")).toBeVisible();
    // Takes the place of the failing rule. It sets no status, so the retry receives the real fees.
    await market.rule({ ...fees, delay: 1 });
    await button(parcel(page, 2), "Coba Lagi").click();
    await expect(toPayment(page)).toBeEnabled();
    const { fee } = insuranceFees(second.price).get("lintas")!;
    // The switches in the parcels carry the same label. The last match is the row with the amount.
    await expect(row(page, "Asuransi Pengiriman").last()).toContainText(rupiah(fee));

    // a parcel in a wooden crate needs a new choice of courier
    await parcel(page, 2).getByRole("switch", { name: "Packing Kayu" }).check();
    // Nothing clicks "Pilih Pengiriman" here: switching the crate on has to open the sheet by
    // itself, with the earlier service no longer pressed.
    await expect(sheet(page).getByRole("button", { name: /^Reguler/i })).toHaveAttribute("aria-pressed", "false");
  });

  test("shows no couriers for an address that the buyer has replaced", async ({ page, market }) => {
    await page.goto("/cart/cart-checkout");
    // The delay keeps the first request for couriers open long enough to change the address in the
    // meantime.
    await market.rule({ method: "POST", path: "/order/cart/delivery", times: 1, delay: 1500 });
    // The wait starts before the click and is awaited later, so that the response can't be missed.
    const late = page.waitForResponse(/cart\/delivery$/);
    await button(parcel(page, 1), "Pilih Pengiriman").click();
    await button(page, "Pilih Alamat Lain").click();
    await sheet(page)
      .getByRole("button", { name: /Kantor/ })
      .click();
    // Before the late response has arrived, the next two checks would prove nothing. After it, the
    // couriers for the old address must neither open a sheet nor count as a choice.
    await late;
    await expect(button(parcel(page, 1), "Pilih Pengiriman")).toBeVisible();
    await expect(sheet(page)).toHaveCount(0);
    await send(page, parcel(page, 1));
    const asked = await market.requests("POST", "/order/cart/delivery");
    // The comparison is exact, so the change of address itself must not ask for couriers. Just the
    // two openings of the sheet do, first for address 1 and then for address 2.
    expect(asked.map(({ fields }) => fields.address)).toEqual(["1", "2"]);
  });

  test("orders nothing when a price and a quantity have changed, and names both changes", async ({ page, market }) => {
    await page.goto("/cart/cart-checkout");
    await send(page, parcel(page, 1));
    await send(page, parcel(page, 2));
    await toPayment(page).click();
    // Price and quantity change behind the back of the page, which still shows the old values and
    // has already passed on to the payment.
    await market.product(first.id, { price: first.price + 50_000 });
    // Sets the quantity to 3 instead of adding to the 1 in the cart, and leaves the other product
    // as it is.
    await fillCart(market, { [second.id]: 3 });
    await page.getByRole("button", { name: "Pilih Metode Pembayaran" }).click();
    await page.getByRole("radio", { name: "QRIS" }).click();
    await button(page, "Selanjutnya").click();
    await button(page, "Bayar").click();
    await expect(page.getByText(`Harga ${first.title} berubah menjadi ${rupiah(first.price + 50_000)}.`)).toBeVisible();
    await expect(page.getByText(`Jumlah ${second.title} berubah menjadi 3.`)).toBeVisible();
    // Two pieces that cost 50,000 more each raise the amount of the parcel by 100,000.
    await expect(parcel(page, 1)).toContainText(rupiah(2 * first.price + 100_000));
    expect(await market.requests("POST", "/order/cart/checkout")).toEqual([]);

    // One piece is left for a cart that asks for two, so this checkout can't continue and leads
    // back to the cart.
    await market.product(first.id, { stock: 1 });
    await page.reload();
    await expect(page.getByText(/tinggal 1/)).toBeVisible();
    await button(page, "Kembali ke Keranjang").click();
    await expect(page).toHaveURL(/\/cart$/);
  });
});

// Each key completes the title of a test group, and its function opens the checkout in that way.
// Both tests in the group therefore run for a direct purchase and for a cart.
for (const [kind, open] of Object.entries({
  "a product": async (page: Page) => {
    await page.goto(`/product?product_id=${first.id}`);
    await button(page, "Beli Sekarang").click();
  },
  "a cart": (page: Page) => page.goto("/cart/cart-checkout"),
})) {
  test.describe(`when the buyer returns to the checkout of ${kind}`, () => {
    test.beforeEach(async ({ page, market, signIn }) => {
      await fillCart(market, { [first.id]: 1 });
      await signIn();
      await open(page);
    });

    test("names the new price, and keeps the chosen courier", async ({ page, market }) => {
      const shipping = await send(page, page);
      const price = first.price + 5000;
      await market.product(first.id, { price });
      await returnToApp(page);
      await expect(page.getByText(`Harga ${first.title} berubah menjadi ${rupiah(price)}.`)).toBeVisible();
      // The total adds the price of the courier chosen earlier to the new price of the product, so
      // it matches only if the choice has survived the reload.
      await expect(row(page, "Total Bayar")).toContainText(rupiah(price + shipping));
    });

    test("lets the buyer choose a courier meanwhile, and continue even if loading fails", async ({ page }) => {
      await button(page, "Pilih Pengiriman").click();
      await sheet(page)
        .getByRole("button", { name: /^Reguler/i })
        .click();
      await expect(sheet(page).getByText("Pilih Kurir")).toBeVisible();
      // A direct purchase loads its couriers from the first path, a cart from the second. One
      // pattern for both lets the test run unchanged in either group.
      const couriers = /\/(snatch\/checkout\/\d+|cart\/delivery)(\?|$)/;
      const loaded = page.waitForResponse(couriers);
      await returnToApp(page);
      await loaded;
      // The sheet was opened before the app reloaded the couriers, and it must still be open and
      // usable afterwards.
      await sheet(page).getByRole("button", { name: /Rp/ }).first().click();
      await expect(button(page, "reguler")).toBeVisible();

      // The request is aborted in the browser, so the app sees a lost connection instead of an
      // error status from the server.
      await page.route(couriers, (route) => route.abort());
      const failed = page.waitForEvent("requestfailed");
      await returnToApp(page);
      await failed;
      // What was loaded before the failure has to be enough to go on to the payment.
      await toPayment(page).click();
      await expect(page.getByRole("button", { name: "Pilih Metode Pembayaran" })).toBeVisible();
    });
  });
}

test("orders nothing when the address was changed or deleted on another phone", async ({ page, market, signIn }) => {
  await fillCart(market, { [first.id]: 1 });
  await signIn();
  await page.goto("/cart/cart-checkout");
  await send(page, parcel(page, 1));
  await toPayment(page).click();
  await page.getByRole("button", { name: "Pilih Metode Pembayaran" }).click();
  await page.getByRole("radio", { name: "QRIS" }).click();
  // The address changes after this last step before paying, so the app has to notice it when
  // "Bayar" is pressed.
  await button(page, "Selanjutnya").click();

  const [home] = await onAnotherPhone(market, ["GET", "/profile/address"]);
  const { address_alias, postal_code, receipient_as, receipient_phone, province_id, city_id, district_id } = home;
  // Copies the fields to be sent back unchanged. The request then differs from the stored address
  // in the street, the notes and the selection.
  const kept = { address_alias, postal_code, receipient_as, receipient_phone, province_id, city_id, district_id };
  const corrected = { ...kept, address_name: "Jl. Braga No. 5", notes: "", is_selected: "0" };
  await onAnotherPhone(market, ["PUT", `/profile/address/${home.id}`], corrected);
  await button(page, "Bayar").click();
  await expect(page.getByText("Alamat Rumah baru saja berubah. Cek lagi ya.")).toBeVisible();
  const address = page.getByRole("region", { name: "Alamat Pengiriman" });
  await expect(address).toContainText("Jl. Braga No. 5");

  await onAnotherPhone(market, ["DELETE", `/profile/address/${home.id}`]);
  await returnToApp(page);
  await expect(page.getByText("Alamat Rumah sudah dihapus. Pilih alamat lain ya.")).toBeVisible();
  await expect(address).toContainText("Pilih alamat pengiriman dulu ya.");
  await toPayment(page).click();
  await expect(page).toHaveURL(/cart-checkout$/);
  // The session ends while the checkout has no address, so the state to be restored after signing
  // in is the one without a choice.
  await market.rule({ method: "GET", path: "/profile/address", ...sessionEnded });
  await returnToApp(page);
  await signInAs(page);
  await button(page, "Pilih Alamat").click();
  // The deleted address must not come back with the checkout that is restored after signing in.
  await expect(sheet(page).getByRole("button", { name: /Rumah/ })).toHaveCount(0);
  await sheet(page)
    .getByRole("button", { name: /Kantor/ })
    .click();
  await send(page, parcel(page, 1));
  await expect(toPayment(page)).toBeEnabled();
  // This covers the whole test, including the press on "Bayar" after the address was corrected.
  expect(await market.requests("POST", "/order/cart/checkout")).toEqual([]);
});

test.describe("a checkout after an expired session", () => {
  const address = (page: Page) => page.getByRole("region", { name: "Alamat Pengiriman" });
  const chooseOffice = async (page: Page) => {
    await button(page, "Pilih Alamat Lain").click();
    await sheet(page)
      .getByRole("button", { name: /Kantor/ })
      .click();
  };
  // Returns the promise of `signIn`, so that the tests wait until the member is signed in.
  test.beforeEach(({ signIn }) => signIn());

  test("keeps the quantity, the address, the wooden crate and the use of the wallet", async ({ page, market }) => {
    await page.goto(`/product?product_id=${first.id}`);
    await button(page, "Beli Sekarang").click();
    // Two quick taps raise the quantity from 1 to 3, the number expected after signing in and in
    // the order.
    await button(page, "Tambah").dblclick();
    await chooseOffice(page);
    await send(page, page, /^Ekonomi/i);
    // Switching the crate on asks for the insurance fees again, and this rule makes that request
    // end the session.
    await market.rule({ method: "GET", path: "/order/checkout_insurance", ...sessionEnded });
    // `check()` would also verify that the switch is on, but the sign-in may already have taken
    // over the page by then.
    await page.getByRole("switch", { name: "Packing Kayu" }).click();
    await signInAs(page);
    await expect(address(page)).toContainText("Jl. Kebon Sirih");
    await expect(page.getByRole("status", { name: "Jumlah" })).toHaveText("3");
    await expect(page.getByRole("switch", { name: "Packing Kayu" })).toBeChecked();
    // The courier isn't among the things that are kept: the crate requires a new choice.
    await send(page, page, /^Ekonomi/i);

    await toPayment(page).click();
    await page.getByRole("button", { name: "Pilih Metode Pembayaran" }).click();
    await page.getByRole("switch", { name: "Pakai Saldo Velunda" }).check();
    await button(page, "Selanjutnya").click();
    await market.rule({ method: "POST", path: "/profile/check/pin-biometric", ...sessionEnded });
    await button(page, "Bayar").click();
    const pin = page.getByRole("textbox", { name: "Masukkan PIN untuk Melanjutkan" });
    await pin.pressSequentially("123456");
    await signInAs(page);
    // The first entry was lost with the session, so the PIN has to be typed again after signing
    // in.
    await pin.pressSequentially("123456");
    await expect(page.getByText(/berhasil!$/)).toBeVisible();
    expect(await market.requests("POST", `/order/snatch/checkout/${first.id}`)).toMatchObject([
      { fields: { qty: "3", address: "2", courier_code: "lintas:eco", is_wood_packing: "1", is_using_balance: "1" } },
    ]);
  });

  // The cases differ in the member who signs in next. The address and the courier belong to the
  // first member, so they must not be shown to another one.
  for (const [title, next, isBack] of [
    ["restores the checkout when the same member signs in", "pembeli@velunda.test", true],
    ["hides the checkout when another member signs in", "kolektor@velunda.test", false],
  ] as const) {
    test(title, async ({ page, market }) => {
      await fillCart(market, { [first.id]: 2 });
      await page.goto("/cart");
      await button(page, "Beli").click();
      await chooseOffice(page);
      await send(page, parcel(page, 1), /^Ekonomi/i);
      await market.rule({ method: "GET", path: "/order/cart/checkout", ...sessionEnded });
      await toPayment(page).click();
      await button(page, "Kembali").click();
      await signInAs(page, next);
      if (isBack) {
        await expect(address(page)).toContainText("Jl. Kebon Sirih");
        await expect(parcel(page, 1)).toContainText("Lintas Hemat");
        await expect(toPayment(page)).toBeEnabled();
      } else {
        await expect(page).toHaveURL("/");
        await expect(page.getByText("Jl. Kebon Sirih")).toHaveCount(0);
      }
    });
  }
});

test.describe("the checkout of a single product", () => {
  // Builds the endpoint for the same combination that `buy` opens. Product 7 with first
  // combination 31 gives "/order/snatch/checkout/7/31", and without variants the path ends after
  // the 7.
  const path = ({ id, variants }: Product) =>
    `/order/snatch/checkout/${id}${variants ? `/${variants.combinations[0]?.id}` : ""}`;
  const quantity = (page: Page) => page.getByRole("status", { name: "Jumlah" });
  const buy = async (page: Page, { id, variants }: Product) => {
    const variant = variants ? `&product_variant_id=${variants.combinations[0]?.id}` : "";
    await page.goto(`/product?product_id=${id}${variant}`);
    await button(page, "Beli Sekarang").click();
    // Waits until the checkout is shown, so that rules set after `buy` apply to later requests and
    // not to this first load.
    await expect(page.getByText("Rincian Pembayaran")).toBeVisible();
  };
  test.beforeEach(({ signIn }) => signIn());

  test("orders the variant and the quantity on the screen after many quick taps", async ({ page, market }) => {
    await buy(page, varied);
    const price = varied.variants!.combinations[0]!.price;
    // Starting at 1, the taps lead up to 5, down to 2 and up to 5 again. The quantity never drops
    // below 1 or exceeds the 5 pieces that `varied` is sure to have.
    for (const step of "++++---+++") await button(page, step === "+" ? "Tambah" : "Kurangi").click();
    await expect(quantity(page)).toHaveText("5");
    await expect(row(page, "Total Harga (5 barang)")).toContainText(rupiah(5 * price));
    await send(page, page);

    await toPayment(page).click();
    await page.getByRole("button", { name: "Pilih Metode Pembayaran" }).click();
    await page.getByRole("radio", { name: "BCA" }).click();
    await button(page, "Selanjutnya").click();
    await button(page, "Bayar").click();
    await expect(page.getByRole("timer")).toBeVisible();
    // Requests for intermediate quantities are allowed, but the last one has to carry the final
    // quantity, or the page would show the details of another one.
    expect((await market.requests("GET", path(varied))).at(-1)?.query.qty).toBe("5");
    expect(await market.requests("POST", path(varied))).toMatchObject([
      { fields: { qty: "5", courier_code: "lintas:reg", address: "1" } },
    ]);
  });

  test("selects the primary address, even if it isn't the first in the address list", async ({ page, market }) => {
    const book = await onAnotherPhone(market, ["GET", "/profile/address"]);
    // The reversed list puts the primary address last, so taking the first entry would select the
    // wrong one.
    await market.rule({ method: "GET", path: "/profile/address", body: { success: true, data: book.toReversed() } });
    await buy(page, first);
    await expect(page.getByRole("region", { name: "Alamat Pengiriman" })).toContainText("Rumah");
  });

  test("returns to the previous address and courier when the request for another address fails", async ({
    page,
    market,
  }) => {
    await buy(page, first);
    await send(page, page);
    // The failure comes after 1.5 seconds, which leaves time to see the new address on the screen
    // before the old one returns.
    await market.rule({ method: "GET", path: path(first), times: 1, status: 500, delay: 1500 });
    await button(page, "Pilih Alamat Lain").click();
    await sheet(page)
      .getByRole("button", { name: /Kantor/ })
      .click();
    const address = page.getByRole("region", { name: "Alamat Pengiriman" });
    await expect(address).toContainText("Jl. Kebon Sirih");
    await expect(address).toContainText("Jl. Cihampelas");
    await expect(button(page, "reguler")).toBeVisible();
    await expect(toPayment(page)).toBeEnabled();
  });

  test("reports no failed couriers when the buyer returns to a checkout without an address", async ({
    page,
    market,
  }) => {
    await buy(page, first);
    // With all addresses gone, there is nothing to request couriers for, and the app must not
    // present that as a failure to load them.
    for (const { id } of await onAnotherPhone(market, ["GET", "/profile/address"])) {
      await onAnotherPhone(market, ["DELETE", `/profile/address/${id}`]);
    }
    await returnToApp(page);
    await expect(button(page, "Tambah Alamat")).toBeVisible();
    const loaded = page.waitForResponse(/profile\/address$/);
    await returnToApp(page);
    await loaded;
    await expect(button(page, "Coba Lagi")).toHaveCount(0);
  });

  test("asks the buyer to complete an address that has no district", async ({ page, market }) => {
    // This entry has no region, postal code or recipient. As the sole address in the list, it
    // leaves the checkout with nothing complete to choose.
    const oldHome = { id: 2, address_alias: "Rumah Lama", address_name: "Jl. Merdeka No. 3" };
    await market.rule({ method: "GET", path: "/profile/address", body: { success: true, data: [oldHome] } });
    await page.goto(`/product?product_id=${first.id}`);
    await button(page, "Beli Sekarang").click();
    await button(page, "Lengkapi").click();
    await expect(page.getByLabel("Label Alamat")).toHaveValue("Rumah Lama");
  });

  test("says how many pieces are left, and continues when the buyer lowers the quantity", async ({ page, market }) => {
    await buy(page, first);
    await market.product(first.id, { stock: 2 });
    await button(page, "Tambah").dblclick();
    await expect(page.getByText(/tinggal 2/)).toBeVisible();
    await button(page, "Kurangi").click();
    await send(page, page);
    // After the double tap and one step down, the quantity is 2, which equals the stock, so it
    // can't be raised again.
    await expect(button(page, "Tambah")).toBeDisabled();
  });
});

test("lets the buyer complete an address, and return to the cart if a store has no couriers", async ({
  page,
  market,
  signIn,
}) => {
  const stranded = findProduct(({ game, store, stock }) => !game && stock > 1 && store && !store.deliveries.length);
  const collector = "kolektor@velunda.test";
  // The minimum is raised to 1, in case a product states less. This product becomes parcel 2
  // below, and parcel 1 isn't added by this call.
  await fillCart(market, { [stranded.id]: Math.max(1, stranded.minimumBuy) }, collector);
  await signIn(collector);
  await page.goto("/cart/cart-checkout");
  const chooseOldHome = async () => {
    await button(page, "Pilih Alamat Lain").click();
    await sheet(page)
      .getByRole("button", { name: /Rumah Lama/ })
      .click();
  };
  await chooseOldHome();
  await button(page, "Lengkapi").click();
  await page.getByLabel("Wilayah").click();
  // Each tap leads one level deeper into the regions, down to the entry with the postal code. The
  // exact name keeps "Bandung" from matching a longer name.
  for (const region of ["Jawa Barat", "Bandung", "Coblong", "Mekarsari 40112"]) {
    await sheet(page).getByRole("button", { name: region, exact: true }).click();
  }
  // the address book is still being loaded when the buyer chooses the address
  await market.rule({ method: "GET", path: "/profile/address", delay: 1_500 });
  await button(page, "Simpan").click();
  await chooseOldHome();
  await expect(page.getByRole("region", { name: "Alamat Pengiriman" })).toContainText("Rumah Lama");
  await send(page, parcel(page, 1));

  await button(parcel(page, 2), "Pilih Pengiriman").click();
  await expect(page.getByText("Oops, Tidak Ada Kurir")).toBeVisible();
  // Going back closes the sheet that found no couriers. The parcel then keeps an alert, whose
  // button leads to the cart.
  await page.goBack();
  await expect(parcel(page, 2).getByRole("alert")).toContainText("Belum ada kurir");
  await parcel(page, 2).getByRole("alert").getByRole("button").click();
  await expect(page).toHaveURL(/\/cart$/);
});
