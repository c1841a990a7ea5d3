/*
 * Checks how many automatic ends an order has and which one its card shows. The two can differ: a
 * top-up in progress still has its cancellation in `automaticEnds`, but nothing on the card.
 */
import { expect, test } from "vitest";
import { automaticEndOnCard, automaticEnds } from "./orderTimes";
import { TransactionModel } from "./transaction.model";

/**
 * With both times set, the card shows the cancellation because `automaticEnds` lists it first, not
 * because it is earlier.
 */
const [cancel, finish] = ["2024-08-05 13:45:00", "2024-08-07 09:00:00"];
test.each([
  [
    "an order with two automatic ends",
    { autoCancelAt: cancel, autoFinishAt: finish },
    "Batal Otomatis 05 Agu, 13:45",
    2,
  ],
  ["an order that finishes automatically", { autoFinishAt: finish }, "Selesai Otomatis 07 Agu, 09:00", 1],
  ["an order with an unreadable end", { autoCancelAt: "besok" }, "", 0],
  ["an unpaid top-up", { type: "topup_and_voucher", autoCancelAt: cancel }, "Batal Otomatis 05 Agu, 13:45", 1],
  [
    "a top-up in progress",
    { type: "topup_and_voucher", autoCancelAt: cancel, productOrders: [TransactionModel({ id: 1, status: 1 })] },
    "",
    1,
  ],
])("the card of %s shows the automatic end $2", (_, about, onCard, all) => {
  const order = TransactionModel({ id: 1, ...about });
  const end = automaticEndOnCard(order);
  expect(end ? `${end.label} ${end.time}` : "").toBe(onCard);
  expect(automaticEnds(order)).toHaveLength(all);
});
