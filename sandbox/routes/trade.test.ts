/*
 * Buys through the sandbox's routes and checks both the responses and the world behind them.
 * Before each test, a new sandbox signs in the buyer and picks two products from different stores.
 * Many tests then use `fillCart` or `orderCart` to go from the cart to an order, while `steer`
 * changes products, orders and transfers from outside. `buyer` and `goods` are the world's own
 * objects, so tests read balances and stocks straight from them.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { createSandbox, type Sandbox } from "../app";
import { readSandboxSettings } from "../settings";
import { encipher, Tester } from "../tester";
import type { Product } from "../world/products";
import type { User } from "../world/users";

let sandbox: Sandbox;
let app: Tester;
let buyer: User;
let goods: Product[];
beforeEach(async () => {
  sandbox = createSandbox();
  app = await new Tester(sandbox).signIn("pembeli@velunda.test");
  buyer = sandbox.world.users.get(1)!;
  // Products that can be bought without a variant, an extra minimum or game data. A stock above 5
  // is enough for three orders of two pieces, which is the most that a test places.
  const isPlain = ({ game, stock, minimumBuy, variants, price, weight, store }: Product) =>
    !game &&
    stock > 5 &&
    minimumBuy === 1 &&
    !variants &&
    price < 1_000_000 &&
    weight < 5_000 &&
    store?.deliveries.length;
  const plain = [...sandbox.world.products.values()].filter(isPlain);
  // The second product must come from another store, so that the order has two parcels and needs
  // two couriers.
  goods = [plain[0]!, plain.find(({ store }) => store !== plain[0]!.store)!];
});

/**
 * Goes to the sandbox itself and not through the signed-in `app`, since these calls belong to the
 * tester and not to a member.
 */
const steer = async (call: string, body: object) =>
  sandbox.request(`/__sandbox/${call}`, { method: "POST", body: JSON.stringify(body) });
const detail = async (id: number, type = "product") =>
  (await app.get(`/order/checkout/payment/${id}?type=${type}`)).body.data;
/**
 * Copies the numbers, so a list taken before an order keeps the old stocks while the products
 * change.
 */
const stocks = () => goods.map(({ stock }) => stock);

/** Fills the cart, opens the checkout and chooses a courier for each store. */
async function fillCart(lines: object[] = goods.map(({ id }) => ({ product_id: String(id), qty: "2" }))) {
  for (const line of lines) await app.post("/cart", { ...line, is_checked: "1" });
  const { cart } = (await app.get("/order/cart/checkout")).body.data;
  // The checkout groups the lines by store. Two stores with one line each give a list such as
  // [[1], [2]], which is sent as "1,2" below.
  const ids = cart.map(({ product }: { product: { cart_id: number }[] }) => product.map((line) => line.cart_id));
  const couriers: { code: string; price: number }[] = [];
  for (const cart_ids of ids) {
    const { data } = (
      await app.post("/order/cart/delivery", { cart_ids: cart_ids.join(", "), address: "1", is_wood_packing: "0" })
    ).body;
    // Takes the first courier that isn't disabled. The couriers stay in the order of the stores,
    // because the checkout gets their codes as one joined text.
    couriers.push(data.find(({ is_disabled }: { is_disabled: number }) => !is_disabled));
  }
  // The packing and insurance texts hold one flag for each parcel, so "0,1" insures only the
  // second. They fit a cart from two stores; a cart from one store must replace them with single
  // flags.
  return {
    delivery: couriers.reduce((sum, { price }) => sum + price, 0),
    order: {
      address: "1",
      cart_ids: ids.flat().join(),
      courier_code: couriers.map(({ code }) => code).join(),
      payment_method: "BCA_VA",
      is_wood_packing: "0,0",
      is_insurance: "0,1",
      is_using_balance: "0",
    },
  };
}
/**
 * Lays `changes` over the usual order and returns the whole body, so that a test can check a
 * refusal as well as an order.
 */
const orderCart = async (changes = {}) => {
  const { order } = await fillCart();
  return (await app.post("/order/cart/checkout", { ...order, ...changes })).body;
};

test("turns the cart into an order, which is paid when the money arrives", async () => {
  const before = stocks();
  const { order, delivery } = await fillCart();
  const { data } = (await app.post("/order/cart/checkout", order)).body;

  // Two pieces of each product: prices of 100,000 and 50,000 would give 300,000.
  const price = goods.reduce((sum, { price }) => sum + 2 * price, 0);
  const insurance = data.insurance;
  expect(insurance).toBeGreaterThan(1_000);
  expect(data).toMatchObject({ amount: price, shipping_fee: delivery, admin_trf: 4_000, payment_channel: "BCA_VA" });
  // The insurance is taken from the response, so this checks the sum and not how the insurance is
  // worked out. With goods for 300,000, delivery for 20,000 and insurance of 1,500, the total is
  // 325,500.
  expect(data.total).toBe(price + delivery + insurance + 4_000);
  // The pieces are taken when the order is placed, before any money has arrived.
  expect(stocks()).toEqual(before.map((stock) => stock - 2));
  expect((await app.get("/cart")).body.data).toEqual([]);
  expect((await app.get("/order/pending/BCA_VA")).body.data).toEqual({ id: data.id, total: data.total });

  expect((await detail(data.id)).status_payment).toBe("PENDING");
  // The events must be opened before the order is paid, so that the reader is there when the
  // callback is sent.
  const events = (await sandbox.request("/__sandbox/events")).body?.pipeThrough(new TextDecoderStream()).getReader();
  await steer(`orders/${data.id}`, { status: "paid" });
  expect(await detail(data.id)).toMatchObject({ status_payment: "PAID", product_count: 1, product: { qty: 2 } });
  // The quotes are escaped because the callback is JSON within a JSON text. The comma after the id
  // keeps order 12 from matching order 123.
  expect((await events?.read())?.value).toContain(`callback_payment_bca_va\\",\\"invoice_id\\":${data.id},`);
  await events?.cancel();
});

test("refuses an order for variants that together exceed the product's stock", async () => {
  const isVaried = ({ variants, store, price }: Product) => variants && store?.deliveries.length && price < 1_000_000;
  const varied = [...sandbox.world.products.values()].find(isVaried)!;
  const some = varied.variants!.combinations.slice(0, 2);
  // Leaves one piece of the product and of each variant. Either line would fit alone, but the two
  // together ask for more than the product has.
  for (const limited of [varied, ...some]) limited.stock = 1;
  const { order } = await fillCart(some.map(({ id }) => ({ product_id: `${varied.id}`, product_variant_id: `${id}` })));
  // Both variants come from one store, so there is one parcel and one flag for each choice.
  const oneParcel = { is_wood_packing: "0", is_insurance: "0" };
  const { message } = (await app.post("/order/cart/checkout", { ...order, ...oneParcel })).body;
  expect([message, varied.stock]).toEqual([expect.stringContaining("tinggal 1"), 1]);
});

test("receives the buyer's transfer by itself after a while", async () => {
  await steer("transfers", { after: 1 });
  const { data } = await orderCart();
  // No call of the test marks the order as paid, so it asks again until the transfer has come in.
  await expect.poll(async () => (await detail(data.id)).status_payment).toBe("PAID");
});

test("on the payment provider's page, shows a button for paying until the order is paid", async () => {
  const { data } = await orderCart({ payment_method: "CREDIT_CARD" });
  // GET shows the page and POST pays. The page is found by the payment code alone, without the
  // signed-in `app`.
  const page = async (method: string) => (await sandbox.request(`/web/bayar/${data.payment_code}`, { method })).text();
  expect(await page("GET")).toContain("Bayar Sekarang");
  expect(await page("POST")).toContain("Pembayaran berhasil");
  expect(await page("GET")).not.toContain("Bayar Sekarang");
});

describe("the wallet", () => {
  const payment = { payment_method: "BALANCE", is_using_balance: "1" };
  // The PIN is sent enciphered. One call allows one order, so a test must repeat it before the
  // next.
  const givePin = () =>
    app.post("/profile/check/pin-biometric", { pin: encipher("123456"), type: readSandboxSettings().environment });

  test("pays at once, but asks for the PIN before each order", async () => {
    const balance = buyer.balance;
    expect(await orderCart(payment)).toMatchObject({ success: false, message: expect.stringContaining("PIN") });
    expect(buyer.balance).toBe(balance);
    await givePin();
    const { data } = await orderCart(payment);
    expect(data).toMatchObject({ status_payment: "PAID", admin_trf: 0 });
    expect(buyer.balance).toBe(balance - data.total);
    // The order above has used up the PIN, so the same order is refused again.
    expect((await orderCart(payment)).message).toContain("PIN");
  });

  test("refuses an order that costs more than its balance", async () => {
    buyer.balance = 50_000;
    // The PIN comes first, so that the refusal is about the balance and not about the PIN.
    await givePin();
    expect(await orderCart(payment)).toMatchObject({ success: false, message: expect.stringContaining("Saldo") });
    expect(buyer.balance).toBe(50_000);
  });

  test("pays a part of an order, and gets the money back when the order expires", async () => {
    buyer.balance = 50_000;
    const before = stocks();
    await givePin();
    // The payment method stays `BCA_VA`, so the wallet pays its 50,000 and the transfer must cover
    // the rest. The order is therefore still pending although the balance is 0.
    const { data } = await orderCart({ is_using_balance: "1" });
    expect([buyer.balance, data.status_payment]).toEqual([0, "PENDING"]);
    await steer(`orders/${data.id}`, { status: "expired" });
    expect([buyer.balance, stocks()]).toEqual([50_000, before]);
    // A payment that comes too late must not revive the order, whose money and pieces have already
    // been given back.
    await steer(`orders/${data.id}`, { status: "paid" });
    expect((await detail(data.id)).status_payment).toBe("EXPIRED");
  });
});

test("cancels an unpaid order when a later order uses the same payment method", async () => {
  const before = stocks();
  const first = await orderCart();
  // An order with another payment method must leave the first one alone and stay open itself.
  await orderCart({ payment_method: "QRIS" });
  const third = await orderCart();
  expect((await detail(first.data.id)).status_payment).toBe("EXPIRED");
  expect((await app.get("/order/pending/BCA_VA")).body.data.id).toBe(third.data.id);
  // The second and third orders hold two pieces each, which makes 4. Without the return of the
  // first order's pieces it would be 6.
  expect(stocks()).toEqual(before.map((stock) => stock - 4));
});

describe("the checkout of the cart", () => {
  test.each([
    ["a price has risen", { price: 999_000 }, /berubah/],
    ["fewer pieces are left", { stock: 1 }, /tinggal 1/],
    ["the product is sold out", { stock: 0 }, /habis/],
    ["the product was removed", { isRemoved: true }, /tidak ditemukan/],
  ])("orders nothing if %s", async (_, change, message) => {
    // The cart is prepared before the change, so the checkout meets a product that differs from
    // what the buyer was shown. Only the second product changes, yet the first must not be ordered
    // either.
    const { order } = await fillCart();
    await steer(`products/${goods[1]?.id}`, change);
    const refused = (await app.post("/order/cart/checkout", order)).body;
    expect(refused).toEqual({ success: false, message: expect.stringMatching(message) });
    expect(sandbox.world.cart.filter(({ user }) => user === buyer)).toHaveLength(2);
    expect((await app.get("/order/pending/BCA_VA")).body.data).toBeNull();
  });

  // Each row replaces one field of an order that would otherwise succeed. The unknown courier
  // comes with a second code, because a single code would already be refused for its number.
  test.each([
    ["the address of another member", { address: "3" }, /Alamat/],
    ["one courier for two stores", { courier_code: "lintas:reg" }, /satu kurir/],
    ["an unknown courier", { courier_code: "lintas:reg,unta:reg" }, /Kurir/],
    ["a payment method in maintenance", { payment_method: "PERMATA" }, /pemeliharaan/],
    ["an unknown payment method", { payment_method: "?" }, /metode/],
  ])("refuses %s", async (_, change, message) => {
    expect(await orderCart(change)).toEqual({ success: false, message: expect.stringMatching(message) });
  });
});

test("sells a single product without the cart, and a game item without an address", async () => {
  const [{ id, price }] = goods as [Product];
  // The checkout must be opened before ordering: `sell` accepts a price only if it equals the one
  // quoted to the member.
  const prepared = (await app.get(`/order/snatch/checkout/${id}?addressId=1&qty=3&is_wood_packing=0`)).body.data;
  const courier = prepared.shipping_method.find(({ is_disabled }: { is_disabled: number }) => !is_disabled);
  const payment = { payment_type: readSandboxSettings().paymentType, payment_method: "QRIS", is_using_balance: "0" };
  const parcel = { address: "1", qty: "3", courier_code: courier.code, is_wood_packing: "1", is_insurance: "0" };
  const { data } = (await app.post(`/order/snatch/checkout/${id}`, { ...payment, ...parcel })).body;
  expect(data).toMatchObject({ amount: 3 * price, wood_packing_fee: prepared.wooden_packing_fee });
  expect(data.account_number).toMatch(/^0002/);

  const item = [...sandbox.world.products.values()].find(
    (one) => one.game?.sells === "Item" && one.stock && one.store,
  )!;
  const path = `/order/account-item/checkout/${item.id}`;
  // The response isn't needed, but without this call there would be no quoted price and the order
  // below would be refused.
  await app.get(`${path}?qty=1`);
  const order = { ...payment, qty: "1", "additional_data[user_id]": "12345", "additional_data[server]": "Asia" };
  expect((await app.post(path, { ...order, "additional_data[user_id]": "saya" })).body.message).toMatch(/^ID Pemain/);
  expect((await app.post(path, order)).body.data).toMatchObject({ amount: item.price, shipping_fee: 0, address: null });
});

test("gives the collector a cart with a removed product, too little stock, and a store without couriers", async () => {
  const collector = await new Tester(sandbox).signIn("kolektor@velunda.test");
  const carts = (await collector.get("/cart")).body.data;
  expect([carts.length, carts.flatMap(({ product }: { product: object[] }) => product).length]).toEqual([40, 200]);
  // The third and fourth products of the first cart are the removed one and the one with too
  // little stock.
  const [, , removed, sunken] = carts[0].product;
  expect(removed.stock).toBe(0);
  expect(sunken.qty).toBeGreaterThan(sunken.stock);

  const deliver = async (address: number) => {
    const parcel = { cart_ids: String(carts[1].product[0].cart_id), address: String(address), is_wood_packing: "0" };
    return (await collector.post("/order/cart/delivery", parcel)).body;
  };
  expect((await deliver(4)).data).toEqual([]); // the store has no courier
  expect((await deliver(5)).message).toMatch(/Kecamatan/);
  // The same order is hidden from the buyer and shown to the collector, since a member sees only
  // their own orders.
  expect((await app.get("/order/checkout/payment/1?type=product")).status).toBe(404);
  expect((await collector.get("/order/checkout/payment/1?type=product")).status).toBe(200);
});
