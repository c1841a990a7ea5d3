/*
 * Checks how `QueueModel.fromJson` treats an empty object, an amount sent as text, an amount with
 * a fraction and a date that names no time zone.
 */
import { expect, test } from "vitest";
import { QueueModel } from "./queue.model";

test("reads missing fields as null, amounts as whole numbers, and dates in Jakarta time", () => {
  expect(new Set(Object.values(QueueModel.fromJson({}).toJSON()))).toEqual(new Set([null]));
  const entry = QueueModel.fromJson({ price_down: "50000", amount_bid: 75_000.9, approved_at: "2024-05-01 13:45:10" });
  expect(entry).toMatchObject({ priceDown: 50_000, amountBid: 75_000 });
  expect(entry.approvedAt).toEqual(new Date("2024-05-01T13:45:10+07:00"));
});
