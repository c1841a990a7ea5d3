/*
 * Checks the sums that a seller sees after a refund or a price reduction. Each case lays a few
 * changed fields over one base order, runs `acceptedMoney` on it and compares the goods, the
 * deductions in their order, the total and the other costs. A second table covers the split of the
 * extra money from bids on its own.
 */
import { expect, test } from "vitest";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { acceptedMoney, snatchSellerShare } from "./acceptedMoney";

/**
 * The product id also serves as the line's id, so two lines made with the same number are variants
 * of one product.
 */
const line = (productId: number, amount: number, qty: number) =>
  TransactionModel({ id: productId, productId, amount, qty });
/**
 * The base order has three pieces worth 2 × 100.000 + 50.000 = 250.000, and the complaint is about
 * the one piece of product 8. `about` is spread last, so a case replaces whole fields: a new
 * `productOrders` list takes the place of both lines.
 */
const orderOf = (about: object) =>
  TransactionModel({
    id: 1,
    feePcs: 5_000,
    shippingFee: 9_000,
    insuranceToko: 1_000,
    totalReturnSeller: 77,
    productOrders: [line(7, 100_000, 2), line(8, 50_000, 1)],
    fund: 15_000,
    payloaProductComplaint: [{ id: 8, qty: 1, price_reduction: 40_000 }],
    ...about,
  });

// In a refund the returned piece costs no fee: 2 × 5.000 = 10.000, and 250.000 - 10.000 - 50.000 =
// 190.000. In a price reduction all three pieces do: 250.000 - 15.000 - 15.000 = 220.000, where
// the reduction comes from `fund`, not from the product's own 40.000. A bonus from a bid stands
// first among the deductions but raises the total. An unknown price or fee is null and makes the
// total null too, instead of counting as 0.
test.each([
  // the case, refund?, changes to the order → price of the goods, deductions, total, other costs
  ["after a refund", true, {}, 250_000, [10_000, 50_000], 190_000, 10_000],
  ["after a price reduction", false, {}, 250_000, [15_000, 15_000], 220_000, 10_000],
  [
    "after a price reduction for a product that was won with a bid",
    false,
    { isSnatch: 1, amountSnatch: 20_000, ratioMarkup: "1/3" },
    250_000,
    [15_000, 15_000, 15_000],
    235_000,
    10_000,
  ],
  [
    "after a price reduction for a product that was not won with a bid",
    false,
    { amountSnatch: 20_000 },
    250_000,
    [15_000, 15_000],
    220_000,
    10_000,
  ],
  [
    "after a price reduction for an auctioned product",
    false,
    { isAuction: true, startPrice: 10_000, priceMarkup: 500 },
    30_000,
    [15_000, 15_000],
    500,
    10_000,
  ],
  [
    "after a refund of an order with a booked courier",
    true,
    { isKiriminAja: 1 },
    250_000,
    [10_000, 50_000],
    190_000,
    1_000,
  ],
  // two variants of one product, of which only one goes back
  [
    "after a refund of one of two variants with different prices",
    true,
    { productOrders: [line(8, 100_000, 2), line(8, 50_000, 1)] },
    250_000,
    [10_000, null],
    null,
    10_000,
  ],
  [
    "after a refund of one of two variants with the same price",
    true,
    { productOrders: [line(8, 50_000, 1), line(8, 50_000, 1)] },
    100_000,
    [5_000, 50_000],
    45_000,
    10_000,
  ],
  ["after a refund with an unknown fee", true, { feePcs: null }, 250_000, [null, 50_000], null, 10_000],
  // the reduction of a single product counts only in orders from certified stores, and 0 means that there is none
  [
    "after a price reduction that the buyer has changed",
    false,
    { fundChange: 20_000 },
    250_000,
    [15_000, 20_000],
    215_000,
    10_000,
  ],
  [
    "after a price reduction by a certified store",
    false,
    { isOrderCertified: 1 },
    250_000,
    [15_000, 40_000],
    195_000,
    10_000,
  ],
  [
    "after a price reduction of 0 for a product from a certified store",
    false,
    { isOrderCertified: 1, payloaProductComplaint: [{ id: 8, qty: 1, price_reduction: 0 }] },
    250_000,
    [15_000, 15_000],
    220_000,
    10_000,
  ],
  [
    "after a price reduction for two pieces",
    false,
    { payloaProductComplaint: null, fund: 5_000, complainQty: 2 },
    250_000,
    [15_000, 10_000],
    225_000,
    10_000,
  ],
])("calculates what is left for the seller %s", (_, isRefund, about, goods, deductions, total, otherCosts) => {
  const money = acceptedMoney(orderOf(about), { isRefund });
  // 77 matches none of the calculated sums, which shows that `received` is passed on from the
  // server's `totalReturnSeller`.
  expect(money).toMatchObject({ goods: { amount: goods }, total, otherCosts, received: 77 });
  expect(money.deductions.map(({ amount }) => amount)).toEqual(deductions);
});

// With "1/3" the seller gets 3 of 4 parts: 20.000 × 3/4 = 15.000. A missing or unreadable ratio,
// and one whose parts add up to 0, falls back to half.
test.each([
  ["1/3", 15_000],
  [null, 10_000],
  ["0/0", 10_000],
  ["x", 10_000],
])("with the ratio %s, gives the seller %d of an extra Rp20.000", (ratioMarkup, share) => {
  expect(snatchSellerShare(orderOf({ amountSnatch: 20_000, ratioMarkup }))).toBe(share);
});
