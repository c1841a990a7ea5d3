import { expect, test } from "vitest";
import { OrderStatusModel } from "../transaction/tracking.model";
import { orderStages } from "./orderStages";

const history = [2, 3, 4, 5, 6, 8].map((status) => ({ status, title: `${status}`, date: `2026-08-0${status}` }));

test.each([
  [3, "Menunggu Dikirim | Pengiriman | Sampai | Selesai"],
  [4, "(Menunggu Dikirim) | Pengiriman | Sampai | Selesai"],
  [5, "Menunggu Dikirim* | (Pengiriman) | Sampai | Selesai"],
  [7, "Menunggu Dikirim* | Pengiriman* | (Sampai) | Selesai"],
  [8, "Menunggu Dikirim* | Pengiriman* | Sampai* | (Selesai)"],
  [9, "Menunggu Dikirim* | Pengiriman* | Sampai* | (Batal)"],
  [77, "Menunggu Dikirim | Pengiriman | Sampai | Selesai"],
  // what has happened last tells it
  [null, "Menunggu Dikirim* | Pengiriman* | Sampai* | (Selesai)"],
])("an order at %s: %s", (status, drawn) => {
  const stages = orderStages(OrderStatusModel.fromJson({ status, history }));
  const marks = stages.map(({ title, isReached, isCurrent }) =>
    isCurrent ? `(${title})` : `${title}${isReached ? "*" : ""}`,
  );
  expect(marks.join(" | ")).toBe(drawn);
});

test("an order that was called off before it was sent has skipped what lies between", () => {
  const stages = orderStages(OrderStatusModel.fromJson({ status: 9, history: [{ status: 4 }, { status: 9 }] }));
  expect(stages.map(({ isReached }) => isReached)).toEqual([true, false, false, true]);
});

test("each stage tells what happened there, the newest first", () => {
  const stages = orderStages(OrderStatusModel.fromJson({ status: 8, history }));
  expect(stages.map((stage) => stage.history.map(({ title }) => title))).toEqual([
    ["4", "3", "2"],
    ["5"],
    ["6"],
    ["8"],
  ]);
});
