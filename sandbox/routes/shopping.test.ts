/*
 * Tests the cart, wishlist and auctions through the sandbox's own requests, signed in as a buyer.
 * `enter` builds a new sandbox for each test, so bids and cart lines don't carry over from one to
 * the next. Products are found by their traits instead of fixed ids. The auction tests also call
 * `/__sandbox/` paths, to read live data and to decide when rivals and reviews act.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { Tester } from "../tester";
import type { Product } from "../world/products";

async function enter() {
  const sandbox = createSandbox();
  // The `!` means that a test needs a matching product in the sandbox's data. Without one, taking
  // `id` from the result throws.
  const find = (wanted: (product: Product) => unknown) => [...sandbox.world.products.values()].find(wanted)!;
  return { sandbox, find, app: await new Tester(sandbox).signIn("pembeli@velunda.test") };
}

test("counts cart lines instead of pieces, and refuses more pieces than are in stock", async () => {
  const { app, find } = await enter();
  // The product needs more than one piece for the two plain additions, and a variant with exactly
  // one piece, so that adding it a second time goes over the stock.
  const { id, variants } = find(
    (product) => product.stock > 1 && product.variants?.combinations.some(({ stock }) => stock === 1),
  );
  const variant = variants?.combinations.find(({ stock }) => stock === 1);
  const soldOut = variants?.combinations.find(({ stock }) => stock === 0);
  // `fields` is spread last, so that a test can replace the product's id.
  const add = (fields: object) => app.post("/cart", { product_id: String(id), is_checked: "1", ...fields });
  const count = async () => (await app.get("/notification")).body.data.cart;

  expect((await add({})).body.success).toBe(true);
  expect((await add({})).body.success).toBe(true);
  // Two pieces of the same product share a line, so the count is 1. The variant below gets its own
  // line, which makes it 2.
  expect(await count()).toBe(1);
  expect((await add({ product_variant_id: String(variant?.id) })).body.success).toBe(true);
  expect(await count()).toBe(2);
  expect((await add({ product_variant_id: String(variant?.id) })).body.message).toMatch(/stok/i);
  expect((await add({ product_variant_id: String(soldOut?.id) })).body.message).toMatch(/habis/);
  expect((await add({ product_id: "999999" })).status).toBe(404);
  // The three refused additions must leave the count as it was.
  expect(await count()).toBe(2);
});

test("wishlists a product and its variant separately, and removes the variant on a second request", async () => {
  const { app, find } = await enter();
  const { id, variants } = find((product) => product.variants);
  const variant = variants?.combinations[0]?.id;
  // Returns the flags of the product, its first variant and its second: [0, 1, 0] means that just
  // the first variant is wished for.
  const wished = async () => {
    const product = (await app.get(`/feed/${id}`)).body.data.is_wishlist;
    const { product_variants } = (await app.get(`/feed/${id}/product-variant`)).body.data;
    return [product, ...product_variants.slice(0, 2).map((one: { is_wishlist: number }) => one.is_wishlist)];
  };
  await app.post(`/wishlist/${id}/${variant}`);
  expect(await wished()).toEqual([0, 1, 0]);
  await app.post(`/wishlist/${id}`);
  expect(await wished()).toEqual([1, 1, 0]);
  await app.post(`/wishlist/${id}/${variant}`);
  expect(await wished()).toEqual([1, 0, 0]);
});

test("publishes bids and their cancellation at once, and allows three cancellations", async () => {
  const { app, find, sandbox } = await enter();
  // An open auction without bids, so that the live list starts empty and the amounts below are
  // high enough.
  const { id } = find(({ bidding }) => bidding && bidding.endsAt > Date.now() && bidding.bids.length === 0);
  const live = async () => (await sandbox.request(`/__sandbox/live?path=sandbox/bid-lists/${id}`)).json();
  const bid = (amount: number) => app.postJson(`/order/snatch/bid/${id}`, { amount });

  expect(await live()).toBeNull();
  expect((await bid(75_000)).body.message).toMatch(/kelipatan/);
  // Uses up the three cancellations. The list is checked after each step, because a bid and its
  // cancellation must show there without a delay.
  for (const amount of [50_000, 100_000, 150_000]) {
    expect((await bid(amount)).body.success).toBe(true);
    expect(await live()).toMatchObject({ 1: { buyer_id: 1, amount: String(amount) } });
    expect((await app.post(`/order/snatch/bid/cancel/${id}`)).body.success).toBe(true);
    expect(await live()).toBeNull();
  }
  await bid(200_000);
  // The fourth cancellation is the one that is refused.
  expect((await app.post(`/order/snatch/bid/cancel/${id}`)).body.message).toMatch(/3x/);
});

test("lets a member who was outbid win with a second bid, and adds the product to their payment queue", async () => {
  const { app, find, sandbox } = await enter();
  const { id, bidding } = find(({ bidding }) => bidding && bidding.endsAt > Date.now() && bidding.bids.length === 0);
  const steer = (call: string, body: object) =>
    sandbox.request(`/__sandbox/${call}`, { method: "POST", body: JSON.stringify(body) });
  const bid = (amount: number) => app.postJson(`/order/snatch/bid/${id}`, { amount });
  const newest = async () => (await app.get("/auction/queue")).body.data.data[0].id;
  // Holds back the automatic answers and reviews, so that the rival's bid comes at a known point,
  // when `answers/now` is called.
  await steer("answers", { after: null });
  await steer("reviews", { after: null });

  await bid(50_000);
  await steer("answers/now", {});
  // The highest bid comes first: the rival's 100,000 stands above the member's 50,000.
  expect(bidding?.bids.map(({ amount }) => amount)).toEqual([100_000, 50_000]);
  await steer("reviews", { after: 0 });
  await bid(150_000);
  // Polls because the product reaches the queue some time after the bid's own answer.
  await expect.poll(newest).toBe(id);
  // Gives the rival another turn, which must not top the winning bid.
  await steer("answers/now", {});
  expect(bidding?.bids[0]?.amount).toBe(150_000);
});
