/*
 * Checks how bids are read and ordered, and what follows from that order: the member's rank, its
 * last change, whether a first buyer is overtaken, and who may pay. The inputs have the server's
 * form, with `buyer_id` and amounts as text, and go through the same parsing as real responses.
 * Member 1 is the user throughout.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { readBids, standingOf, yourBidOn } from "./bids";

const me = 1;
const bid = (buyer_id: number, amount: string) => ({ buyer_id, amount });
const product = (fields: object = {}) => ProductModel.fromJson({ id: 7, ...fields });

test("sorts the bids by amount, highest first, whether they come as a list or as an object", () => {
  // Compared as text, "95000" would come before "150000" and "1000000", so the expected order
  // proves that amounts are compared as numbers. `c` has no readable amount and `d` isn't an
  // object; both are dropped without losing the others.
  const sent = { a: bid(4, "95000"), b: bid(5, "150000"), c: { amount: "viel" }, d: "kaputt", e: bid(6, "1000000") };
  expect(readBids(sent).map(({ buyerId }) => buyerId)).toEqual([6, 5, 4]);
  expect(readBids([null, bid(2, "50000"), bid(3, "60000")]).map(({ buyerId }) => buyerId)).toEqual([3, 2]);
  expect(readBids(null)).toEqual([]);
});

test("ranks the member below another member who has made the same bid earlier", () => {
  // The member's bid stands first in the object but is one second later. Without the comparison of
  // times it would keep its place and get rank 1.
  const live = readBids({
    1: { ...bid(me, "50000"), updated_at: "2024-05-01 13:45:11" },
    2: { ...bid(2, "50000"), updated_at: "2024-05-01 13:45:10" },
  });
  expect(standingOf(product(), { live, before: null, userId: me }).rank).toBe(2);
});

// A move needs a rank both before and now. In "own bid raised", 8 against 9 is rank 2 and 10
// against 9 is rank 1, hence "up".
test.each([
  { case: "no own bid", now: [bid(2, "9")], rank: null, move: null },
  { case: "the first live bids", now: [bid(2, "9"), bid(me, "8")], rank: 2, move: null },
  { case: "outbid by another member", before: [bid(me, "8")], now: [bid(me, "8"), bid(2, "9")], rank: 2, move: "down" },
  {
    case: "own bid raised",
    before: [bid(me, "8"), bid(2, "9")],
    now: [bid(me, "10"), bid(2, "9")],
    rank: 1,
    move: "up",
  },
  { case: "same rank as before", before: [bid(me, "8")], now: [bid(me, "8"), bid(2, "7")], rank: 1, move: null },
  { case: "first own bid", before: [], now: [bid(me, "8")], rank: 1, move: null },
])("finds the member's rank and its last change in the case $case", ({ before, now, rank, move }) => {
  const live = readBids(now);
  // An empty `before` is still a list, so "first own bid" has no earlier rank. A missing one
  // becomes null, and the present bids are then compared with themselves.
  expect(standingOf(product(), { live, before: before ? readBids(before) : null, userId: me })).toMatchObject({
    rank,
    move,
    isLive: true,
  });
});

test.each([
  [[], "isn't", false],
  [[bid(me, "8")], "isn't", false],
  [[bid(2, "8")], "is", true],
  [[bid(me, "8"), bid(2, "7")], "is", true],
])("with the bids %o, another member %s bidding against the first buyer", (now, _, isOvertaken) => {
  // The member's own bid doesn't count: one own bid gives 1 > 1, which is false, while one bid by
  // somebody else gives 1 > 0.
  const seen = { live: readBids(now), before: null, userId: me };
  expect(standingOf(product({ is_first_buyer: true }), seen).isOvertaken).toBe(isOvertaken);
  expect(standingOf(product(), seen).isOvertaken).toBe(false);
});

test("uses the bids of the loaded product while there are no live bids", () => {
  const seen = { live: null, before: null, userId: me };
  const standing = standingOf(product({ data_bidders: [bid(2, "9"), bid(me, "8")] }), seen);
  expect(standing).toMatchObject({ isLive: false, rank: 2 });
  expect(standing.bids).toHaveLength(2);
});

test("returns the member's bid only if it is among the three highest, whose bidders may pay", () => {
  const place = (rank: unknown) => yourBidOn(product({ your_bid: { rank, amount: "900000", payment_status: 2 } }));
  expect(place(3)).toMatchObject({ rank: 3, amount: 900_000, paymentStatus: 2, expDate: "" });
  expect(place(4)).toBeNull();
  // The rank is required, so a null rank fails to parse, and `yourBidOn` turns that failure into
  // null.
  expect(place(null)).toBeNull();
  expect(yourBidOn(product())).toBeNull();
});
