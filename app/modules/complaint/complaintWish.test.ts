/*
 * Checks the complaint form's rules on one order with three lines: which price reductions are
 * refused, what is filed for the ticked lines, and which lines a changed solution starts with. The
 * wishes are derived from the order, then ticked or filled in on copies, so the tests share the
 * lines without changing them. The fee of Rp5.000 is taken off each line's amount, which makes the
 * highest reductions Rp15.000, Rp95.000 and Rp85.000.
 */
import { expect, test } from "vitest";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { type ComplaintWish, changedWish, filedLines, newWish, reductionProblems } from "./complaintWish";

const line = (id: number, productId: number, amount: number) => TransactionModel({ id, productId, amount, qty: 3 });
const lines = [line(1, 70, 20_000), line(2, 80, 100_000), line(3, 80, 90_000)];
const orderOf = (isOrderCertified: number, about = {}) =>
  TransactionModel({
    id: 9,
    statusTransaction: 6,
    feePcs: 5_000,
    productOrders: lines,
    isOrderCertified,
    ...about,
  });
/**
 * Matches line ids, not product ids, and unticks the lines that aren't named.
 */
const tick = (wish: ComplaintWish, ...ids: number[]): ComplaintWish => ({
  ...wish,
  lines: wish.lines.map((choice) => ({ ...choice, isChosen: ids.includes(choice.line.id) })),
});
const rules = { emptyText: "kosong" };

// The cheapest ticked line sets the limit: min(20.000 - 5.000, 100.000 - 5.000) = 15.000, which is
// itself still allowed.
test.each([
  ["", "kosong"],
  ["0", "kosong"],
  ["12500", "Pengurangan Harga harus kelipatan Rp5.000"],
  ["20000", "Pengurangan harga tidak boleh lebih dari Rp15.000"],
  ["15000", undefined],
])("for a reduction of %j, with the cheapest ticked product at Rp20.000, the error is %j", (reduction, problem) => {
  const order = orderOf(0);
  const wish = { ...tick(newWish(order), 1, 2), typeId: 2, reduction };
  expect(reductionProblems(order, wish, rules)).toEqual({ reduction: problem });
});

test("refuses a reduction below the lowest amount that the form allows", () => {
  const order = orderOf(0);
  // 5000 is a multiple of 5.000 and below the limit of 15.000, so only `lowest` can refuse it.
  const wish = { ...tick(newWish(order), 1), typeId: 2, reduction: "5000" };
  expect(reductionProblems(order, wish, { ...rules, lowest: 10_000 })).toEqual({
    reduction: "Pengurangan Harga minimal Rp10.000",
  });
});

test("requires a reduction for each ticked product from a certified store, and files none with a full refund", () => {
  const order = orderOf(1);
  const wish = tick({ ...newWish(order), typeId: 2 }, 1, 2);
  const typed = {
    ...wish,
    lines: wish.lines.map((choice) => ({ ...choice, reduction: choice.line.id === 2 ? "95000" : "" })),
  };
  expect(reductionProblems(order, typed, rules)).toEqual({ 1: "kosong", 2: undefined });
  expect(reductionProblems(order, { ...typed, typeId: 8 }, rules)).toEqual({});
  expect(filedLines(order, typed)).toEqual([
    { productOrderId: 1, qty: 3, priceReduction: null },
    { productOrderId: 2, qty: 3, priceReduction: 95_000 },
  ]);
  // a reduction typed earlier is not filed with a full refund
  expect(filedLines(order, { ...typed, typeId: 1 }).map(({ priceReduction }) => priceReduction)).toEqual([null, null]);
});

test("starts a change with the products that the complaint is about, if they can be identified", () => {
  const payload = (...ids: number[]) => ({
    payloaProductComplaint: ids.map((id) => ({ id, qty: 2, price_reduction: 10_000 })),
  });
  const ticked = (order: TransactionModel) =>
    changedWish(order).lines.map(({ line, isChosen, qty }) => [line.id, isChosen, qty]);
  expect(ticked(orderOf(0, payload(70, 999)))).toEqual([[1, true, 2]]);
  expect(ticked(orderOf(0, payload(80)))).toEqual([
    [2, false, 2],
    [3, false, 2],
  ]);
  // With no match at all, the form falls back to the order's three lines.
  expect(ticked(orderOf(0, payload(999)))).toHaveLength(3);
  expect(ticked(orderOf(0, { payloaProductComplaint: "?" }))).toHaveLength(3);
});
