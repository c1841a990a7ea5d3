/*
 * Runs the bloc and the purchase made from its state against a mocked `send`, which tells checkout
 * requests from all others by their URL. A new bloc starts a request by itself, so the tests wait
 * for a state or a recorded request before they go on. They then compare the state with the
 * queries that were sent, to show which requests were cancelled, repeated or never made.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { valueIn } from "@/core/loaded";
import { AddressModel } from "@/modules/profile/address.model";
import { type HttpRequest, NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { CheckoutTransactionModel } from "./checkout.model";
import { hasCourier, isPending } from "./parcel";
import { ProductCheckoutBloc, ProductCheckoutEvent } from "./productCheckout.bloc";
import { purchaseOf } from "./productPurchase";

// Vitest moves this call above the imports, so the modules under test get the mocked `send` too.
vi.mock("@/platform/http");

const [home, office] = [AddressModel({ id: 1 }), AddressModel({ id: 2 })];
/**
 * Serves both as the data a bloc begins with and as the server's answer, so by default a reload
 * finds no change.
 */
const prepared = (product = {}) => ({
  user: { id: 1 },
  product: { id: 7, price: 10_000, ...product },
  shipping_method: [{ code: "kilat:reg", service: "reguler", price: 9_000 }],
  payment_method: [],
});
const begin = (product = {}) =>
  new ProductCheckoutBloc({
    checkoutData: CheckoutTransactionModel.fromJson(prepared(product)),
    selectedAddress: home,
    productVariantId: null,
    quantity: 1,
  });

const server = vi.mocked(send);
const answer = (data: unknown) => jsonResponse({ success: true, data });
const isCheckout = ({ url }: HttpRequest) => url.includes("/snatch/checkout/");
/**
 * Lists the queries of the checkout requests in the order they were sent, without the question
 * mark. Requests for insurance fees and addresses are left out.
 */
const asked = () =>
  server.mock.calls.flatMap(([request]) => (isCheckout(request) ? [new URL(request.url).search.slice(1)] : []));
beforeEach(() => {
  // Drops the recorded calls and the answers of the previous test, which would otherwise show up
  // in `asked`.
  server.mockReset();
  server.mockImplementation(async (request) => answer(isCheckout(request) ? prepared() : []));
});

test("loads the couriers for a parcel with a wooden crate if the goods require one", async () => {
  const bloc = begin({ is_wood_packing: 1 });
  // The bloc is constructed with loaded offers, so their status alone doesn't prove that new ones
  // were requested.
  await vi.waitUntil(() => bloc.state.parcel.offers?.status === "there" && asked().length);
  expect(asked()).toEqual(["addressId=1&qty=1&is_wood_packing=1"]);
});

test("offers no courier for a parcel without the required wooden crate if the first request fails", async () => {
  // This hits the checkout request, because a bloc whose goods need a crate asks for the insurance
  // fees only after that request succeeds.
  server.mockRejectedValueOnce(new NetworkError());
  const bloc = begin({ is_wood_packing: 1 });
  await vi.waitUntil(() => asked().length && !isPending(bloc.state.parcel));
  // Switching the crate on had already removed the offers for a parcel without one, so there is
  // nothing to fall back to.
  expect(bloc.state.parcel.offers?.status).toBe("failed");
  await bloc.add(ProductCheckoutEvent.refresh());
  await vi.waitUntil(() => bloc.state.parcel.insurances.status === "there");
  expect(bloc.state.parcel.offers?.status).toBe("there");
});

test("shows each of ten quick taps at once, and sends a request for the last tap only", async () => {
  const bloc = begin();
  for (const quantity of [2, 3, 4, 5, 4, 3, 2, 3, 4, 5]) {
    bloc.add(ProductCheckoutEvent.changeQuantity({ quantity }));
    // Polling each millisecond lets the next tap come before the delay of 300 ms ends, so it
    // cancels the previous one before a request is sent.
    await vi.waitUntil(() => bloc.state.quantity === quantity, { interval: 1 });
  }
  await vi.waitUntil(() => bloc.state.parcel.offers?.status === "there");
  expect(asked()).toEqual(["addressId=1&qty=5&is_wood_packing=0"]);
});

test("returns to the previous address if the request for a new address fails, and loads couriers for the latest quantity", async () => {
  const bloc = begin();
  server.mockImplementation(async (request) => {
    if (request.url.includes("addressId=2")) throw new NetworkError();
    return answer(isCheckout(request) ? prepared() : []);
  });
  bloc.add(ProductCheckoutEvent.changeQuantity({ quantity: 3 }));
  // Shares a group with the quantity event and cancels it during its delay. The quantity is
  // already in the state, so the request for address 2 carries `qty=3`.
  await bloc.add(ProductCheckoutEvent.setSelectedAddress({ address: office }));
  await vi.waitUntil(() => bloc.state.parcel.offers?.status === "there");
  expect(bloc.state).toMatchObject({ selectedAddress: home, quantity: 3 });
  // The first 17 characters hold the address and the quantity. The second request is the refresh
  // that the handler adds because the offers were still loading when the address changed.
  expect(asked().map((query) => query.slice(0, 17))).toEqual(["addressId=2&qty=3", "addressId=1&qty=3"]);
});

test("keeps the insurance fees that have loaded before the request for a new address fails", async () => {
  server.mockImplementation(async (request) => {
    if (!isCheckout(request)) return answer([]);
    // Holds the checkout request back until the fees are there, so the failure surely comes after
    // them. `bloc` is declared further down, which works because the constructor's own request
    // isn't a checkout request and returns above.
    await vi.waitUntil(() => bloc.state.parcel.insurances.status === "there");
    throw new NetworkError();
  });
  const bloc = begin();
  await bloc.add(ProductCheckoutEvent.setSelectedAddress({ address: office }));
  expect(bloc.state).toMatchObject({ selectedAddress: home, parcel: { insurances: { status: "there" } } });
});

test.each([
  ["keeps the couriers and the choice if loading them again fails", new NetworkError(), true],
  ["shows the server's message if it refuses to load them again", jsonResponse({}, 400), false],
])("%s", async (_, response, isKept) => {
  const bloc = begin();
  // The offers given to the constructor can be read at once, without waiting.
  const [courier] = valueIn(bloc.state.parcel.offers) ?? [];
  await bloc.add(ProductCheckoutEvent.choose({ courier }));
  server.mockImplementation(async () => {
    if (response instanceof Error) throw response;
    return response;
  });
  await bloc.add(ProductCheckoutEvent.refresh());
  expect(bloc.state.parcel.offers?.status).toBe(isKept ? "there" : "failed");
  // After a refusal the courier is still in the parcel, but doesn't count because the offers have
  // failed.
  expect(hasCourier(bloc.state.parcel)).toBe(isKept);
});

test("checks the purchase before the payment, even if each kind of request fails once", async () => {
  const bloc = begin();
  const [courier] = valueIn(bloc.state.parcel.offers) ?? [];
  await bloc.add(ProductCheckoutEvent.choose({ courier }));
  // Lets the bloc's own request finish first, so that it doesn't get into `lost`.
  await vi.waitUntil(() => bloc.state.parcel.insurances.status === "there");
  const lost = new Set<string>();
  server.mockImplementation(async (request) => {
    // The first request to each URL fails and a repeated one succeeds, so an empty notice proves
    // that each was tried again.
    if (lost.has(request.url)) return answer(isCheckout(request) ? prepared() : [{ id: 1 }]);
    lost.add(request.url);
    throw new NetworkError();
  });
  expect(await purchaseOf(bloc.state)?.changes?.(new AbortController().signal)).toBe("");
  expect(lost.size).toBe(2);
});

test("reports a higher price of the insurance just before the order", async () => {
  let insurance_fee = 1_000;
  // one response for both the addresses and the insurance fees
  const others = () => [{ id: 1, code: "kilat", insurance_fee }];
  server.mockImplementation(async (request) => answer(isCheckout(request) ? prepared() : others()));
  const bloc = begin();
  const [courier] = valueIn(bloc.state.parcel.offers) ?? [];
  await bloc.add(ProductCheckoutEvent.choose({ courier, isInsurance: true }));
  // With insurance on, the total is unknown until the fees have loaded, and `purchaseOf` returns
  // null.
  await vi.waitUntil(() => purchaseOf(bloc.state));
  const purchase = purchaseOf(bloc.state);
  const change = () => purchase?.changes?.(new AbortController().signal);
  expect(await change()).toBe("");
  // The purchase keeps the totals with a fee of 1,000. The goods are unchanged, so the notice is
  // about the fees.
  insurance_fee = 90_000;
  expect(await change()).toBe("Biaya pengirimannya baru saja berubah. Cek lagi ya.");
});
