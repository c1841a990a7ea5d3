/*
 * Checks how the status and events of an order become four stages. The first test draws them as
 * one line of text, so that a failure shows all stages together.
 */
import { expect, test } from "vitest";
import { OrderStatusModel } from "@/modules/transaction/tracking.model";
import { orderStages } from "./orderStages";

/**
 * Oldest event first, so that 8 decides if the status is null. Each title repeats its code, to
 * tell the events apart.
 */
const history = [2, 3, 4, 5, 6, 8].map((status) => ({ status, title: `${status}`, date: `2026-08-0${status}` }));

// For status 9, the earlier stages stay reached because each has events in `history`. The unknown
// status 77 reaches no stage, whatever the events say.
test.each([
  [3, "Menunggu Dikirim | Pengiriman | Sampai | Selesai"],
  [4, "(Menunggu Dikirim) | Pengiriman | Sampai | Selesai"],
  [5, "Menunggu Dikirim* | (Pengiriman) | Sampai | Selesai"],
  [7, "Menunggu Dikirim* | Pengiriman* | (Sampai) | Selesai"],
  [8, "Menunggu Dikirim* | Pengiriman* | Sampai* | (Selesai)"],
  [9, "Menunggu Dikirim* | Pengiriman* | Sampai* | (Batal)"],
  [77, "Menunggu Dikirim | Pengiriman | Sampai | Selesai"],
  // without a status, the last event decides
  [null, "Menunggu Dikirim* | Pengiriman* | Sampai* | (Selesai)"],
])("marks the (current) and the reached* stages of an order with status %s: %s", (status, drawn) => {
  const stages = orderStages(OrderStatusModel.fromJson({ status, history }));
  const marks = stages.map(({ title, isReached, isCurrent }) =>
    isCurrent ? `(${title})` : `${title}${isReached ? "*" : ""}`,
  );
  expect(marks.join(" | ")).toBe(drawn);
});

test("skips the stages in between for an order that was cancelled before it was sent", () => {
  // Without events, the second and third stages count as skipped, although the last one is
  // reached.
  const stages = orderStages(OrderStatusModel.fromJson({ status: 9, history: [{ status: 4 }, { status: 9 }] }));
  expect(stages.map(({ isReached }) => isReached)).toEqual([true, false, false, true]);
});

test("lists the events of each stage, newest first", () => {
  const stages = orderStages(OrderStatusModel.fromJson({ status: 8, history }));
  expect(stages.map((stage) => stage.history.map(({ title }) => title))).toEqual([
    ["4", "3", "2"],
    ["5"],
    ["6"],
    ["8"],
  ]);
});
