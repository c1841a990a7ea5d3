/*
 * Checks how complained products are matched to order lines, using one order with a single line of
 * product 70 and two differently priced lines of product 80.
 */
import { expect, test } from "vitest";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { complainedGoods } from "./complainedGoods";

const line = (id: number, productId: number, amount: number) => TransactionModel({ id, productId, amount, qty: 3 });
const goodsOf = (...payloaProductComplaint: object[]) =>
  complainedGoods(
    TransactionModel({
      id: 9,
      productOrders: [line(1, 70, 20_000), line(2, 80, 100_000), line(3, 80, 90_000)],
      payloaProductComplaint,
    }),
  ).map(({ line }) => [line.id, line.qty, line.amount]);

test("counts only the pieces that the complaint is about, and gives a price only if it is certain", () => {
  expect(goodsOf({ id: 70, qty: 2 })).toEqual([[1, 2, 20_000]]);
  // the server doesn't say which of the two variants is meant
  expect(goodsOf({ id: 80, qty: 1 })).toEqual([[2, 1, null]]);
  // Two entries cover both lines of product 80, so they pair up in order and both prices are
  // certain.
  expect(goodsOf({ id: 80, qty: 1 }, { id: 80, qty: 2 })).toEqual([
    [2, 1, 100_000],
    [3, 2, 90_000],
  ]);
  // No line has product 99, so the entry is dropped.
  expect(goodsOf({ id: 99, qty: 1 })).toEqual([]);
});
