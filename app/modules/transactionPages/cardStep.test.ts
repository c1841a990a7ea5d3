/*
 * Pins down which button an order's card offers to the buyer and to the seller. Each row of the
 * table gives the fields of one order, from which a model is built and passed to `cardStep` once
 * for either side. Only the labels are compared, not `step` or `isFilled`.
 */
import { expect, test } from "vitest";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { cardStep } from "./cardStep";

/**
 * Also builds the products inside an order, since they are models of the same kind. Fields in
 * `about` win over the default id.
 */
const order = (about: object) => TransactionModel({ id: 1, ...about });
/**
 * Spread into a row to make it a game account. The case that adds `isKiriminAja: 1` shows that the
 * account check comes before the courier check: the seller gets "Lihat Detail", not "Request
 * Pickup".
 */
const account = { type: "account_item", productOrders: [order({ tradingData: [{ key: "email" }] })] };

test.each<[string, string, string, object]>([
  // the case, the button on the card for the buyer and for the seller, the order
  ["an unpaid order (status 2)", "Bayar", "Lihat Detail", { statusTransaction: 2 }],
  ["an unpaid order (status 12)", "Bayar", "Lihat Detail", { statusTransaction: 12 }],
  [
    "an order whose payment has arrived",
    "Lihat Detail",
    "Lihat Detail",
    { statusTransaction: 12, statusPayment: "PAID" },
  ],
  ["an order that is still open to bids", "Lihat Detail", "Lihat Detail", { statusTransaction: 3 }],
  [
    "an order to ship with a regular courier",
    "Lihat Detail",
    "Input Resi",
    { statusTransaction: 4, courierCode: "lintas:reg" },
  ],
  [
    "an order to ship with a same-day courier",
    "Lihat Detail",
    "Request Pickup",
    { statusTransaction: 4, courierCode: "GoSend:instant" },
  ],
  [
    "an order to ship with a booked courier",
    "Lihat Detail",
    "Request Pickup",
    { statusTransaction: 4, isKiriminAja: 1 },
  ],
  [
    "an order whose pickup is booked",
    "Lihat Detail",
    "Lacak Pesanan",
    { statusTransaction: 4, isKiriminAja: 1, bookingCode: "KA-1" },
  ],
  [
    "a game account to hand over",
    "Lihat Detail",
    "Lihat Detail",
    { statusTransaction: 4, ...account, isKiriminAja: 1 },
  ],
  ["an order that has arrived", "Selesaikan", "Lihat Detail", { statusTransaction: 6 }],
  ["a finished order", "Lihat Detail", "Lihat Detail", { statusTransaction: 8 }],
  ["an unpaid top-up", "Bayar", "Bayar", { type: "topup_and_voucher", productOrders: [order({ status: 0 })] }],
  [
    "a paid top-up",
    "Lihat Detail",
    "Lihat Detail",
    { type: "topup_and_voucher", productOrders: [], statusPayment: "PAID" },
  ],
  [
    "a top-up in progress",
    "Lihat Detail",
    "Lihat Detail",
    { type: "topup_and_voucher", productOrders: [order({ status: 1 })] },
  ],
])("the card of %s offers the buyer %j and the seller %j", (_, buyer, seller, about) => {
  // `true` comes first, so the result lines up with the buyer's label and then the seller's.
  expect([true, false].map((isPurchase) => cardStep(order(about), isPurchase).label)).toEqual([buyer, seller]);
});
