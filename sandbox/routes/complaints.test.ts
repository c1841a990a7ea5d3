/*
 * Plays complaints from filing to payout against a fresh sandbox for each test. The tests act
 * through the app's routes as buyer or seller, and use the control route behind `steer` for what
 * the staff, the courier or the bank would do. They then compare statuses and wallet balances,
 * which they read partly from answers and partly straight from the sandbox's world. The deals come
 * from the sandbox's own data and are chosen by their properties, not by fixed ids.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { createSandbox, type Sandbox } from "../app";
import { earningsOf } from "../fulfilment";
import { readSandboxSettings } from "../settings";
import { encipher, Tester } from "../tester";
import { type Deal, dealsOf, stateOf } from "../world/orders";

let sandbox: Sandbox;
let buyer: Tester;
let seller: Tester;
beforeEach(async () => {
  sandbox = createSandbox();
  buyer = await new Tester(sandbox).signIn("pembeli@velunda.test");
  seller = await new Tester(sandbox).signIn("penjual@velunda.test");
  // The tests move each complaint themselves, so nothing may settle by itself in between. The last
  // test sets `after` to 0 to get just that.
  await steer("reviews", { after: null });
});

const steer = (call: string, body: object) =>
  sandbox.request(`/__sandbox/${call}`, { method: "POST", body: JSON.stringify(body) });
/**
 * Returns the live deal, not a copy, so its state can be read again after each request.
 */
const find = (wanted: (deal: Deal) => unknown) => dealsOf(sandbox.world).find(wanted)!;
const detail = async (deal: Deal, tester = buyer, side = "purchase") =>
  (await tester.get(`/${side}/detail/v2/${deal.part.id}`)).body.data;
/**
 * The balances are plain numbers, so the result is a snapshot that later payments don't change.
 */
const moneyOf = ({ order, part }: Deal) => [order.buyer.balance, part.store.owner.balance] as const;
/**
 * Here `buyer` and `seller` are the earlier balances and hide the testers of the same name.
 */
const gainedSince = (deal: Deal, [buyer, seller]: readonly [number, number]) => {
  const now = moneyOf(deal);
  return [now[0] - buyer, now[1] - seller];
};

/**
 * Complains about one piece of every order line. The line ids are read from the order detail
 * first, since the form needs them. `reductions` follows the order of the lines, and a missing or
 * zero entry sends no reduction. The body is returned unchecked, so that tests can also expect a
 * refusal.
 */
async function file(deal: Deal, solution: number, reductions: readonly number[] = []) {
  const lines: { id: number }[] = (await detail(deal)).product_orders;
  const complaints = lines.flatMap(({ id }, index) => [
    [`complaints[${index}][order_id]`, String(id)],
    [`complaints[${index}][qty]`, "1"],
    ...(reductions[index] ? [[`complaints[${index}][price_reduction]`, String(reductions[index])]] : []),
  ]);
  const form = { solution: String(solution), reason: "Retak", unboxing_link: "", ...Object.fromEntries(complaints) };
  return (await buyer.post(`/v2/complaint/request/${deal.part.id}`, form)).body;
}

/**
 * Requiring a courier leaves out deals without shipping, such as game accounts.
 */
const isOwn = ({ order, part }: Deal) => order.buyer.id === 1 && stateOf(part) === "arrived" && !!part.courier;
const ordinary = () => find((deal) => isOwn(deal) && !deal.part.store.isCertified);
/**
 * Picked by its two order lines, which the test of price reductions per line needs.
 */
const certifiedPair = () => find((deal) => isOwn(deal) && deal.part.items.length === 2);

test("leads a refund through the fine and the return of the goods, and pays back their price", async () => {
  const deal = ordinary();
  const before = moneyOf(deal);
  expect(await file(deal, 1)).toMatchObject({ success: true });
  expect(await detail(deal)).toMatchObject({ status_transaction: 7, complain_action: 1, disable_chat: 0 });
  const statuses: unknown[] = [];
  const charge = async () => (await buyer.get(`/complaint/show/charges/${deal.part.id}`)).body.data;
  // There is no charge to show while the seller hasn't agreed.
  expect(await charge()).toBeNull();
  // The five moves lead from the open request to the end. Status 10 belongs to the stage "fined",
  // as the test of the fine's payment shows too.
  for (let step = 0; step < 5; step++) {
    await steer(`complaints/${deal.part.id}`, { stage: "next" });
    statuses.push((await charge()).status);
  }
  expect(statuses).toEqual([10, 11, 12, 13, 14]);
  // `file` complains about one piece, so the expected refund is the price of one piece.
  const { price } = deal.part.items[0]!;
  expect(gainedSince(deal, before)).toEqual([price, earningsOf(deal.part) - price + 2_000]);
  expect(await detail(deal)).toMatchObject({ status_transaction: 8, complain_action: 1, disable_chat: 1 });
});

test("shows that the buyer has asked for another solution, also after the seller has agreed to it", async () => {
  const deal = ordinary();
  await file(deal, 2, [10_000]);
  // A second filing doesn't replace the first wish at once: action 2 stays in force until the
  // seller agrees, and then becomes 1.
  await file(deal, 1);
  expect(await detail(deal)).toMatchObject({ complain_action: 2, complain_action_change: 1 });
  await steer(`complaints/${deal.part.id}`, { stage: "next" });
  expect(await detail(deal)).toMatchObject({ complain_action: 1, complain_action_change: 1 });
});

test("pays the buyer the price reductions of all order lines, and the seller the rest", async () => {
  const deal = certifiedPair();
  const before = moneyOf(deal);
  // A reduction by the full price is above the limit, which is the price less `consignFee`. One
  // such line refuses the whole complaint.
  const price = deal.part.items[1]!.price;
  expect(await file(deal, 2, [10_000, price])).toMatchObject({ success: false });
  expect(await file(deal, 2, [10_000, 5_000])).toMatchObject({ success: true });
  expect((await detail(deal)).total_return_buyer).toBe(15_000);
  // One move is enough here, because no goods have to come back: the buyer gets 10_000 + 5_000 and
  // the complaint is settled.
  await steer(`complaints/${deal.part.id}`, { stage: "next" });
  expect(gainedSince(deal, before)).toEqual([15_000, earningsOf(deal.part) - 15_000]);
});

test("allows a refund for a parcel on its way only after the buyer has reported a delivery problem", async () => {
  const deal = ordinary();
  await steer(`orders/${deal.part.id}`, { status: "sending" });
  expect(await file(deal, 1)).toMatchObject({ success: false });
  // Solutions 3 and 4 are about the delivery. Once such a complaint is open, the buyer may change
  // it to another delivery problem or to a refund.
  expect(await file(deal, 3)).toMatchObject({ success: true });
  expect(await file(deal, 4)).toMatchObject({ success: true });
  expect(await file(deal, 1)).toMatchObject({ success: true });
  // The other way round is refused: a complaint that began with a refund can't become a delivery
  // problem.
  const arrived = certifiedPair();
  await file(arrived, 1);
  expect(await file(arrived, 3)).toMatchObject({ success: false });
});

test("lets the buyer withdraw a complaint until the goods are sent back, and pays the seller in full", async () => {
  const deal = ordinary();
  const before = moneyOf(deal);
  await file(deal, 2, [10_000]);
  expect((await buyer.post(`/complaint/cancel/${deal.part.id}`, { reason: "-" })).body.success).toBe(true);
  expect(gainedSince(deal, before)).toEqual([0, earningsOf(deal.part)]);
  expect((await buyer.post(`/complaint/cancel/${deal.part.id}`, { reason: "-" })).body.success).toBe(false);

  // an agreed exchange can be withdrawn until the goods are on their way back
  const exchanged = find(({ order, part }) => order.buyer.id === 1 && part.complaint?.stage === "toReturn");
  const cancel = async () => (await buyer.post(`/complaint/cancel/${exchanged.part.id}`, { reason: "-" })).body.success;
  // `steer` can set a stage directly, also backwards, so one deal serves for both answers.
  await steer(`complaints/${exchanged.part.id}`, { stage: "returning" });
  expect(await cancel()).toBe(false);
  await steer(`complaints/${exchanged.part.id}`, { stage: "toReturn" });
  expect(await cancel()).toBe(true);
});

test("opens the payment of a fine for the seller, not for another member, and refuses a second payment", async () => {
  const deal = find(({ part }) => part.store.owner.id === 2 && part.complaint?.stage === "fined");
  // The path takes the id of the complaint, not of the order.
  const path = `/complaint/payment/charges/${deal.part.complaint!.id}`;
  expect((await buyer.get(path)).status).toBe(404);
  expect((await seller.get(path)).body.data.payment_method.length).toBeGreaterThan(1);
  const fine = { payment_method: "BCA_VA", is_using_balance: "0", address: "3" };
  const paying = (await seller.post(path, fine)).body.data;
  expect(paying).toMatchObject({ payment_status: "PENDING", payment_channel: "BCA_VA", status: 10 });
  const invoice = async () =>
    (await seller.get(`/order/checkout/payment/${paying.id}?type=complaint_charge`)).body.data;
  // The total is 4_000 more than the 10_000 that the wallet payment in the next test costs.
  expect(await invoice()).toMatchObject({ status_payment: "PENDING", total: 14_000 });
  // The fine is an order with its own id, so it is marked as paid like any other.
  await steer(`orders/${deal.part.complaint!.fine!.id}`, { status: "paid" });
  expect(await invoice()).toMatchObject({ status_payment: "PAID" });
  expect(deal.part.complaint!.stage).toBe("toReturn");
  expect((await seller.post(path, fine)).body.success).toBe(false);
});

test("pays a fine at once from the wallet", async () => {
  const deal = find(({ part }) => part.store.owner.id === 2 && part.complaint?.stage === "fined");
  const { balance } = deal.part.store.owner;
  const proof = { pin: encipher("123456"), type: readSandboxSettings().environment };
  // The PIN is confirmed before the wallet is used.
  await seller.post("/profile/check/pin-biometric", proof);
  const path = `/complaint/payment/charges/${deal.part.complaint!.id}`;
  const { data } = (await seller.post(path, { payment_method: "BALANCE", is_using_balance: "1", address: "3" })).body;
  expect([data?.payment_status, balance - deal.part.store.owner.balance]).toEqual(["PAID", 10_000]);
  expect(deal.part.complaint!.stage).toBe("toReturn");
});

test("counts a silent seller as agreeing, but pays them in full when the buyer doesn't return the goods", async () => {
  const deal = ordinary();
  await file(deal, 1);
  const before = moneyOf(deal);
  // Only `Date` is faked, so real timers and pending requests keep working.
  vi.useFakeTimers({ toFake: ["Date"] });
  const passThreeDays = async () => {
    vi.setSystemTime(Date.now() + 3 * 86_400_000);
    // The answer doesn't matter: the request gives the sandbox an occasion to notice the new time.
    await sandbox.request("/v1/home/banner");
    return deal.part.complaint!.stage;
  };
  // The calls run one after the other, so nine days pass in all.
  expect([await passThreeDays(), await passThreeDays(), await passThreeDays()]).toEqual(["fined", "toReturn", "ended"]);
  vi.useRealTimers();
  expect(gainedSince(deal, before)[1]).toBe(earningsOf(deal.part));
});

test("settles a complaint by itself after a while", async () => {
  const deal = ordinary();
  await steer("reviews", { after: 0 });
  await file(deal, 2, [10_000]);
  await expect.poll(() => stateOf(deal.part)).toBe("finished");
});
