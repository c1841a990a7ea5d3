/*
 * Follows orders through payment, shipping, cancellation and review, from the side of the buyer
 * and of the seller. Each test picks a fitting deal from the sandbox's example data, acts on it
 * through the API or the `/__sandbox` paths, and then checks both answers and world objects. The
 * deals found are live objects, so later reads show what the requests changed; balances and stock
 * are therefore copied before acting. Some tests put another buyer on an order directly, to make
 * it reachable for the signed-in one.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { createSandbox, type Sandbox } from "../app";
import { earningsOf, priceOf } from "../fulfilment";
import { Tester } from "../tester";
import { type Deal, dealsOf, type OrderState, stateOf } from "../world/orders";
import type { User } from "../world/users";

let sandbox: Sandbox;
let buyer: Tester;
let seller: Tester;
// The tests rely on the buyer being user 1 and the seller user 2, as the helpers below look them
// up by these ids.
beforeEach(async () => {
  sandbox = createSandbox();
  [buyer, seller] = (await Promise.all(
    ["pembeli", "penjual"].map((name) => new Tester(sandbox).signIn(`${name}@velunda.test`)),
  )) as [Tester, Tester];
});
// Runs after failed tests too, so a faked date can't leak into the next one.
afterEach(() => void vi.useRealTimers());

const user = (id: number): User => sandbox.world.users.get(id)!;
/**
 * The predicate may return anything truthy. If no deal fits, the result is `undefined` despite the
 * `!`, and the test fails where it first uses it.
 */
const find = (wanted: (deal: Deal) => unknown) => dealsOf(sandbox.world).find(wanted)!;
const bought = (state: OrderState) => find(({ order, part }) => order.buyer.id === 1 && stateOf(part) === state);
/**
 * Finds a sale of user 2 that is to be shipped and has no courier booked yet. Every code starts
 * with the empty default, so the last condition is needed: without an argument it accepts only
 * parts that have no courier, as for game accounts, and with one only parts that have.
 */
const sold = (courier = "") =>
  find(
    ({ part }) =>
      part.store.owner.id === 2 &&
      stateOf(part) === "packing" &&
      !part.bookingCode &&
      (part.courier?.code ?? "").startsWith(courier) &&
      !courier === !part.courier,
  );
/**
 * Moves an order on as a tester would. The tests pass the id of a part or of an order.
 */
const steer = (id: number, status: string) =>
  sandbox.request(`/__sandbox/orders/${id}`, { method: "POST", body: JSON.stringify({ status }) });

test("lists purchases and sales, newest first, and refuses the details of another member's purchase", async () => {
  const codesOf = async (app: Tester, list: string) => {
    const { data } = (await app.get(`/v2/${list}?page=1&paginate=100&status=all`)).body.data;
    const dates = data.map(({ created_at }: { created_at: string }) => created_at);
    // Sorting the dates as text and reversing them must change nothing, which proves that the
    // newest come first.
    expect(dates).toEqual(dates.toSorted().reverse());
    // Reduces the rows to their different status codes. The default sort compares text, which is
    // fine for single digits.
    return [...new Set(data.map((row: { status_transaction: number }) => row.status_transaction))].sort();
  };
  expect(await codesOf(buyer, "purchase")).toEqual([2, 3, 4, 5, 6, 7, 8, 9]);
  expect(await codesOf(seller, "sale")).toEqual([4, 5, 6, 7, 8, 9]);
  // The id of a purchase works only on the buyer's path: the buyer can't open it as a sale, nor
  // the seller as a purchase.
  const { part } = bought("packing");
  expect((await buyer.get(`/purchase/detail/v2/${part.id}`)).body.data.id).toBe(part.id);
  expect((await buyer.get(`/sale/detail/v2/${part.id}`)).status).toBe(404);
  expect((await seller.get(`/purchase/detail/v2/${part.id}`)).status).toBe(404);
});

test("pays the seller once when the buyer finishes the order", async () => {
  const deal = find(({ part }) => part.store.owner.id === 2 && stateOf(part) === "arrived");
  // The deal found may belong to another member, so it is given to user 1, who finishes it below.
  deal.order.buyer = user(1);
  const before = user(2).balance;
  const finish = () => buyer.post(`/order/finish/${deal.part.id}`);
  expect((await finish()).body.success).toBe(true);
  // The second attempt is refused, and the balance below must have grown by one payment only.
  expect((await finish()).body).toMatchObject({ success: false, message: expect.stringContaining("berubah") });
  expect(user(2).balance).toBe(before + earningsOf(deal.part));
});

test("marks an order as sent, and tracks it, once the seller has entered the receipt number", async () => {
  const { part } = sold("lintas");
  // Names another courier than the one ordered; the tracking below must show the one from the
  // receipt.
  const receipt = { courier: "sahabat:reg", receipt_number: "SP-123456" };
  // The buyer doesn't own the sale and gets a 404. The order has to stay untouched by this, as the
  // seller's receipt is accepted afterwards.
  expect((await buyer.post(`/sale/receipt/${part.id}`, receipt)).status).toBe(404);
  expect((await seller.get(`/v2/order/tracking/${part.id}/main`)).body.success).toBe(false);
  expect((await seller.post(`/sale/receipt/${part.id}`, receipt)).body.success).toBe(true);
  const { data } = (await seller.get(`/v2/order/tracking/${part.id}/main`)).body;
  expect(data).toMatchObject({ summary: { awb: "SP-123456", courier: "Sahabat Paket" } });
  expect((await seller.get(`/order/status/${part.id}`)).body.data).toMatchObject({ status: 5 });
});

// Each row holds the start of the courier's code, the path that books it, and the path that tracks
// it, if there is one.
test.each([
  ["gosend", "request_pickup", "tracking_gosend"],
  ["deliveree", "deliveree_request_pickup", "tracking_deliveree"],
  ["sahabat", "kiriminaja_request_pickup", null],
])("books the courier %s only through its own path, and only once", async (courier, path, tracking) => {
  const { part } = sold(courier);
  const others = ["request_pickup", "deliveree_request_pickup", "kiriminaja_request_pickup"].filter(
    (one) => one !== path,
  );
  // The wrong paths are tried first, so the right one succeeds only if they left the part
  // unbooked.
  for (const other of others) expect((await seller.post(`/sale/${other}/${part.id}`)).body.success).toBe(false);
  // Tracking is found only after the booking, so it is asked for before and after.
  if (tracking) expect((await seller.get(`/order/${tracking}/${part.id}`)).status).toBe(404);
  expect((await seller.post(`/sale/${path}/${part.id}`)).body.success).toBe(true);
  expect((await seller.post(`/sale/${path}/${part.id}`)).body.success).toBe(false);
  if (tracking) expect((await seller.get(`/order/${tracking}/${part.id}`)).body.data.id).toBe(part.id);
});

test("hands over a game account only with its login data", async () => {
  const { order, part } = sold();
  const [line] = (await seller.get(`/sale/detail/v2/${part.id}`)).body.data.product_orders;
  expect(line.trading_data.map(({ key }: { key: string }) => key)).toEqual(["email", "password", "pin"]);
  // Leaves out the PIN, which shows that it is optional, while the email is demanded when nothing
  // is sent.
  const account = { "trading_data[email]": "a@b.test", "trading_data[password]": "rahasia" };
  expect((await seller.post(`/sale/account-item/process/${part.id}`)).body.message).toMatch(/^Email/);
  expect((await seller.post(`/sale/account-item/process/${part.id}`, account)).body.success).toBe(true);
  // Set only after the sale is processed, so that user 1 can read the login data as its buyer.
  order.buyer = user(1);
  const got = (await buyer.get(`/purchase/detail/v2/${part.id}`)).body.data;
  // The empty objects match any entry, but the list must have exactly three. Status 6 is reached
  // without a shipping request.
  expect(got).toMatchObject({
    status_transaction: 6,
    product_orders: [{ trading_data: [{ value: "a@b.test" }, {}, {}] }],
  });
});

test("delivers a game account with example login data when a tester moves the order on", async () => {
  const { order, part } = sold();
  order.buyer = user(1);
  // The seller never enters login data here, so the values checked below must come from this step.
  await steer(part.id, "next");
  const [line] = (await buyer.get(`/purchase/detail/v2/${part.id}`)).body.data.product_orders;
  expect(line.trading_data).not.toContainEqual(expect.objectContaining({ value: "" }));
});

describe("a cancelled order", () => {
  // Takes a snapshot of the buyer's balance and the stock of the first item. Calling it again
  // after an action gives the values to compare.
  const held = (deal: Deal) => [deal.order.buyer.balance, deal.part.items[0]!.product.stock] as const;

  test("returns money and goods when the seller cancels", async () => {
    const deal = sold("lintas");
    const [balance, stock] = held(deal);
    await seller.post(`/sale/cancellation/${deal.part.id}`, { cancellation_reason: "Stok habis" });
    // The stock grows by 1 because the order holds a single piece.
    expect(held(deal)).toEqual([balance + priceOf(deal.part), stock + 1]);
  });

  test("returns money and goods if the seller doesn't ship in time; an arrived order is finished instead", async () => {
    const [sent, arrived] = [sold("lintas"), bought("arrived")];
    const [balance, stock] = held(sent);
    // Only `Date` is faked, so timers and promises go on as usual while the clock stands four days
    // ahead.
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 4 * 86_400_000 });
    // The banner route itself touches no orders. The request is sent because overdue orders are
    // handled along with any request.
    await sandbox.request("/v1/home/banner");
    expect([stateOf(sent.part), held(sent)]).toEqual(["declined", [balance + priceOf(sent.part), stock + 1]]);
    expect(stateOf(arrived.part)).toBe("finished");
  });

  test("returns the first buyer's money only once if another member takes the product over", async () => {
    // Looks for an order whose buyer is also the current buyer in the product's bidding, so that
    // someone else can take it over.
    const deal = find(({ order, part }) => part.items[0]?.product.bidding?.buyer === order.buyer);
    const { product } = deal.part.items[0]!;
    const [balance] = held(deal);
    // Ends the bidding first and then has it paid, which hands the product to the other member.
    for (const status of ["ended", "paid"]) {
      await sandbox.request(`/__sandbox/bids/${product.id}`, { method: "POST", body: JSON.stringify({ status }) });
    }
    await sandbox.request("/v1/home/banner");
    // Declining the order by hand after the takeover must not pay the money back a second time.
    await steer(deal.part.id, "declined");
    expect(held(deal)[0]).toBe(balance + product.price);
  });

  test("returns the money when a certified store accepts the buyer's cancellation", async () => {
    // Leaves out orders that already have a request to cancel, since a second request is refused.
    const deal = find(
      ({ order, part }) =>
        order.buyer.id === 1 && part.store.isCertified && stateOf(part) === "confirming" && !part.cancelRequest,
    );
    const [balance] = held(deal);
    const cancel = () =>
      buyer.post(`/v2/order/cancel/${deal.part.id}`, { reason_id: "5", custom_reason: "Salah warna" });
    expect((await cancel()).body.success).toBe(true);
    expect((await cancel()).body.success).toBe(false);
    const detail = async () => (await buyer.get(`/purchase/detail/v2/${deal.part.id}`)).body.data;
    // The request alone leaves the order at status 3. Only the store's consent, given by the step
    // below, moves it to 9 and returns the money.
    expect(await detail()).toMatchObject({ status_transaction: 3, request_cancel_status: "PENDING" });
    await steer(deal.part.id, "next");
    expect(await detail()).toMatchObject({ status_transaction: 9, request_cancel_status: "APPROVED" });
    expect(held(deal)[0]).toBe(balance + priceOf(deal.part));
  });
});

test("lets testers move an order step by step from unpaid to finished", async () => {
  const unpaid = find(({ order }) => order.buyer.id === 1 && order.status === "unpaid");
  const seen: unknown[] = [];
  // Reads the status before each step, so the five readings cover four moves; the last step comes
  // after the final reading.
  for (let step = 0; step < 5; step++) {
    seen.push((await buyer.get(`/purchase/detail/v2/${unpaid.part.id}`)).body.data.status_transaction);
    // Steers by the id of the order, while the details above are read by the id of its part.
    await steer(unpaid.order.id, "next");
  }
  expect(seen).toEqual([2, 4, 5, 6, 8]);
});

test("moves an order on by itself after a while", async () => {
  const deal = bought("packing");
  // Sets the waiting time to 0, so the next move is due at once.
  await sandbox.request("/__sandbox/transfers", { method: "POST", body: JSON.stringify({ after: 0 }) });
  await steer(deal.part.id, "sending");
  // Any request will do here: it gives the sandbox the occasion to move the order on.
  await buyer.get("/profile");
  expect(stateOf(deal.part)).toBe("arrived");
});

test("accepts only one review of an order from its buyer, and counts it for the seller", async () => {
  // 3e8 milliseconds are about three and a half days, which keeps the order well within the 30
  // days for a review.
  const deal = find(
    ({ order, part }) =>
      order.buyer.id === 1 && stateOf(part) === "finished" && part.steps.at(-1)!.at > Date.now() - 3e8,
  );
  const { owner } = deal.part.store;
  const before = owner.ratings;
  const review = () =>
    buyer.post("/rating-user/buyer", { rate: "4", message: "Mantap", invoice_store_id: String(deal.part.id) });
  expect((await buyer.get(`/purchase/detail/v2/${deal.part.id}`)).body.data.is_rating).toBe(1);
  // The elements are evaluated in order, so the second review is sent only after the first has
  // been answered.
  expect([(await review()).body.success, (await review()).body.success]).toEqual([true, false]);
  expect((await buyer.get(`/purchase/detail/v2/${deal.part.id}`)).body.data.is_rating).toBe(0);
  expect(owner.ratings).toBe(before + 1);
  // Sorted by newest, so the review just written must be the first row.
  const { data, sub_data } = (
    await buyer.get(`/rating-user/public/${owner.id}?rate=4&page=1&sort=newest&is_purchase=1`)
  ).body.data;
  expect([data[0].message, sub_data.total_rate_count]).toEqual(["Mantap", before + 1]);
});

test("asks for no review when the order was finished more than 30 days ago", async () => {
  const { part } = bought("arrived");
  const canReview = async () => (await buyer.get(`/purchase/detail/v2/${part.id}`)).body.data.is_rating;
  await buyer.post(`/order/finish/${part.id}`);
  expect(await canReview()).toBe(1);
  // Moves the finishing step, the last one of the part, 31 days back instead of changing the
  // clock. That is one day past the limit, so the same order can no longer be reviewed.
  part.steps.at(-1)!.at -= 31 * 86_400_000;
  expect(await canReview()).toBe(0);
});
