/*
 * Runs `CartCheckoutBloc` against a market that the tests change between requests. The mocked
 * `send` builds its responses from `market` at the moment of answering, so a changed price or
 * address reaches the bloc with its next request. `open` brings one parcel to a known total, and
 * each test starts from there. The tests then cover two things: what a reload keeps or drops, and
 * what the last check before an order tells the buyer.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { isPending } from "@/modules/checkout/parcel";
import { AddressModel } from "@/modules/profile/address.model";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { CartCheckoutBloc, CartCheckoutEvent, parcelOf } from "./cartCheckout.bloc";
import { CartCheckoutModel } from "./cartCheckout.model";
import { purchaseOf, totalsOf } from "./cartPurchase";

vi.mock("@/platform/http");

const home = { id: 1, address_alias: "Rumah", city_name: "Bandung" };
const office = { id: 2, address_alias: "Kantor", city_name: "Jakarta" };
const courier = { code: "kilat:reg", service: "reguler", price: 9_000 };
const line = { id: 7, cart_id: 70, name: "Kartu", price: 10_000, qty: 2, stock: 5, is_checked: 1 };

/** The current data on the server. */
let market: { addresses: object[]; line: typeof line; crate: number; couriers: object[]; insurance: number };
/**
 * The requested paths in order; a request for couriers also shows the id of the address it was
 * made for.
 */
let asked: string[];
/** Delays the responses with checkout data until it resolves. */
let hold: Promise<void> | undefined;

beforeEach(() => {
  market = { addresses: [home, office], line, crate: 25_000, couriers: [courier], insurance: 1_000 };
  asked = [];
  hold = undefined;
  vi.mocked(send).mockImplementation(async ({ url, body }) => {
    const path = new URL(url).pathname.replace("/v1/", "");
    asked.push(path === "order/cart/delivery" ? `${path} ${new URLSearchParams(String(body)).get("address")}` : path);
    // The path is logged before this wait, so a test can tell that the request is on its way while
    // the response is held back.
    if (path === "order/cart/checkout") await hold;
    return jsonResponse({ success: true, data: answerTo(path) });
  });
});

function answerTo(path: string): unknown {
  if (path === "profile/address") return market.addresses;
  if (path === "order/cart/delivery") return market.couriers;
  if (path === "order/checkout_insurance") return [{ code: "kilat", insurance_fee: market.insurance }];
  return { cart: [{ id: 3, product: [market.line] }], wooden_packing_fee: String(market.crate), payment_method: [] };
}

/** Opens the checkout of one store, with the home address, a courier, a wooden crate and insurance. */
async function open() {
  // Built directly from the market without a request, so `asked` has no checkout entry until a
  // test reloads.
  const cartCheckout = CartCheckoutModel.fromJson(answerTo("order/cart/checkout"));
  const bloc = new CartCheckoutBloc({ cartCheckout, selectedAddress: AddressModel.fromJson(home) });
  const [store] = cartCheckout.cart;
  if (!store) throw new Error("no store");
  // The couriers have to be loaded first, because the next step picks its courier from these
  // offers.
  await bloc.add(CartCheckoutEvent.getShippingDeliveryService({ store, isWoodPacking: true }));
  const [offer] = valueIn(parcelOf(bloc.state, store).offers) ?? [];
  await bloc.add(CartCheckoutEvent.choose({ store, choice: { serviceType: "reguler", courier: offer } }));
  await bloc.add(CartCheckoutEvent.choose({ store, choice: { isInsurance: true } }));
  const checkout = () => valueIn(bloc.state.cartCheckout) ?? cartCheckout;
  const total = () => totalsOf(bloc.state, checkout()).total;
  // Two pieces at 10,000, the courier at 9,000, the crate at 25,000 and insurance at 1,000 make
  // 55,000. Waiting for this sum ensures that all fees have arrived before a test changes the
  // market.
  await vi.waitUntil(() => total() === 55_000);
  return { bloc, parcel: () => parcelOf(bloc.state, store), total, checkout };
}

test("keeps an address that is chosen during a reload, and removes the courier for the previous address", async () => {
  const { bloc, parcel } = await open();
  let answer = () => {};
  hold = new Promise((done) => {
    answer = done;
  });
  const reading = bloc.add(CartCheckoutEvent.started());
  // The new address must be chosen while the reload is running; otherwise the test would not show
  // that the late response leaves the choice alone.
  await vi.waitUntil(() => asked.at(-1) === "order/cart/checkout");
  await bloc.add(CartCheckoutEvent.setSelectedAddress({ address: AddressModel.fromJson(office) }));
  answer();
  await reading;
  expect(bloc.state.selectedAddress?.addressAlias).toBe("Kantor");
  // The courier was offered for the home address, so neither it nor its service type may stay with
  // the office address.
  expect(parcel()).toMatchObject({ courier: null, serviceType: null });
});

test("updates all fees after a reload, and keeps the courier only if the parcel's contents are the same", async () => {
  const { bloc, parcel, total } = await open();
  // The stock falls to 2, which still covers the quantity, so the parcel's contents count as the
  // same and the courier stays with its new price.
  Object.assign(market, { line: { ...line, stock: 2 }, crate: 30_000, couriers: [{ ...courier, price: 10_000 }] });
  market.insurance = 2_000;
  await bloc.add(CartCheckoutEvent.started());
  await vi.waitUntil(() => !isPending(parcel()));
  expect(parcel()).toMatchObject({ courier: { code: "kilat:reg" }, isWoodPacking: true, isInsurance: true });
  // 20,000 for the goods, 10,000 for the courier, 30,000 for the crate and 2,000 for insurance.
  expect(total()).toBe(62_000);

  // A third piece changes the contents, so the courier has to be chosen again. The choices of
  // crate and insurance don't depend on that and remain.
  market.line = { ...line, qty: 3 };
  await bloc.add(CartCheckoutEvent.started());
  expect(parcel()).toMatchObject({ courier: null, isWoodPacking: true, isInsurance: true });
});

test("keeps the total while the insurance fee is loaded again, and if that fails, but not for a new price of the goods", async () => {
  const { bloc, parcel, total } = await open();
  const respond = vi.mocked(send).getMockImplementation()!;
  vi.mocked(send).mockImplementation(async (request) => {
    // Only the insurance fee fails; the other data of the reload arrives normally.
    if (request.url.includes("checkout_insurance")) throw new NetworkError();
    return respond(request);
  });
  // Collects the total after each change of the state. Even a short moment without a total would
  // add null to the set and fail the comparison.
  const totals = new Set<unknown>();
  const stop = bloc.listen(() => totals.add(total()));
  await bloc.add(CartCheckoutEvent.started());
  await vi.waitUntil(() => !isPending(parcel()));
  stop();
  expect([...totals]).toEqual([55_000]);

  market.line = { ...line, price: 12_000 };
  await bloc.add(CartCheckoutEvent.started());
  await vi.waitUntil(() => !isPending(parcel()));
  // The known insurance fee was for goods worth 20,000. They now cost 24,000 and the new fee can't
  // be loaded, so there is no total instead of a wrong one.
  expect(total()).toBeNull();
});

// Each row has the name of the case, a change of the market, and the notice the buyer should get.
// An empty notice means that nothing has changed.
test.each<[string, () => unknown, string]>([
  ["no change of an unchanged purchase", () => {}, ""],
  [
    "a higher price of a product",
    () => (market.line = { ...line, price: 12_000 }),
    "Harga Kartu berubah menjadi Rp12.000.",
  ],
  [
    "a higher price of the wooden crate",
    () => (market.crate = 250_000),
    "Biaya pengirimannya baru saja berubah. Cek lagi ya.",
  ],
  [
    "a higher price of the courier",
    () => (market.couriers = [{ ...courier, price: 90_000 }]),
    "Biaya pengirimannya baru saja berubah. Cek lagi ya.",
  ],
  [
    "a higher price of the insurance",
    () => (market.insurance = 90_000),
    "Biaya pengirimannya baru saja berubah. Cek lagi ya.",
  ],
  [
    "a changed address",
    () => (market.addresses = [{ ...home, city_name: "Jakarta" }]),
    "Alamat Rumah baru saja berubah. Cek lagi ya.",
  ],
  ["a deleted address", () => (market.addresses = [office]), "Alamat Rumah sudah dihapus. Pilih alamat lain ya."],
])("reports %s just before the order", async (_, change, notice) => {
  const { bloc, checkout } = await open();
  // The purchase is taken before the market changes, so it holds what the buyer has seen, and
  // `changes` compares that with fresh data.
  const purchase = purchaseOf(bloc.state, checkout());
  change();
  expect(await purchase?.changes?.(new AbortController().signal)).toBe(notice);
});

test("checks the purchase before the payment, even if each kind of request fails once", async () => {
  const { bloc, checkout } = await open();
  const purchase = purchaseOf(bloc.state, checkout());
  const respond = vi.mocked(send).getMockImplementation()!;
  const lost = new Set<string>();
  vi.mocked(send).mockImplementation(async (request) => {
    // The first request to each URL fails and a repeated one is answered, so the check has to
    // repeat every kind of request to succeed.
    if (lost.has(request.url)) return respond(request);
    lost.add(request.url);
    throw new NetworkError();
  });
  expect(await purchase?.changes?.(new AbortController().signal)).toBe("");
  // Addresses, checkout, couriers and insurance: the check asks for all four again.
  expect(lost.size).toBe(4);
});
