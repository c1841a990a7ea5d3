/*
 * Checks the summary of a complaint: the next step for buyer and seller, the solution and status
 * shown, and whether there is a returned parcel. `summaryOf` builds an order and an optional fine
 * from the few fields that a case needs, then summarises them for one side. The fixtures build on
 * each other, from an approved refund to a paid fine and a parcel with a receipt number. The last
 * cases switch the order to another transaction status, after which no step is left.
 */
import { expect, test } from "vitest";
import { ComplainOfficialStore, Return } from "@/modules/transaction/complainOfficialStore.model";
import { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderComplaint } from "./orderComplaint";

const agreed = { complainAction: 1, recomplainApprovedAt: "2026-01-02 10:00:00" };
/**
 * `order` is spread last, so a case can replace the default `statusTransaction` of 7. A null fine
 * is passed on as null.
 */
const summaryOf = (order: object, charge: object | null, isPurchase: boolean) =>
  orderComplaint(
    TransactionModel({ id: 7, statusTransaction: 7, ...order }),
    charge && ComplaintChargeModel({ id: 3, ...charge }),
    isPurchase,
  );

const paid = { isActivePayment: 1, paymentStatus: "Paid", paymentPaidAt: "2026-01-02 11:00:00" };
/**
 * The fine is paid and the receipt number is still to come.
 */
const waits = { ...paid, status: 11, isActiveReceipt: 1 };
const sent = { ...paid, receiptNumber: "RT1" };
/**
 * Trading data on a product is what turns "returnItem" into "returnAccount"; its content plays no
 * part here.
 */
const account = TransactionModel({ id: 1, tradingData: [{ key: "email" }] as never });

// Each expected pair holds the buyer's step, then the seller's. A paid fine lets the buyer go on
// even if `isActivePayment` is 0. A returned game item can be finished without a receipt number,
// as it needs no parcel.
test.each([
  ["before the seller has agreed", { complainAction: 1 }, null, [null, null]],
  ["while the fine is unpaid", agreed, { status: 10, isActivePayment: 0 }, [null, "payFine"]],
  [
    "while the transfer for the fine is awaited",
    agreed,
    { status: 10, isActivePayment: 1, paymentStatus: "PENDING" },
    [null, "payFine"],
  ],
  ["when the product can be sent back", agreed, waits, ["inputReceipt", null]],
  ["when the paid fine is no longer active", agreed, { ...waits, isActivePayment: 0 }, ["inputReceipt", null]],
  ["when a game item can be returned", agreed, { ...waits, type: "account_item" }, ["returnItem", null]],
  [
    "when a game account can be returned",
    { ...agreed, productOrders: [account] },
    { ...waits, type: "account_item" },
    ["returnAccount", null],
  ],
  ["while the product is on its way back", agreed, { ...sent, status: 12 }, ["charge", "charge"]],
  ["when the product is back", agreed, { ...sent, status: 13 }, [null, "finish"]],
  ["when a game item is back", agreed, { ...paid, status: 13, type: "account_item" }, [null, "finish"]],
  [
    "when the product is back, but the seller has not agreed to the changed solution",
    { complainAction: 1, complainActionChange: 1 },
    { ...sent, status: 13 },
    [null, null],
  ],
])("offers buyer and seller their next steps, if any, %s", (_, order, charge, expected) => {
  // A null summary would give undefined here, which doesn't equal null, so the pairs with null
  // also require that a summary exists.
  expect([true, false].map((isPurchase) => summaryOf(order, charge, isPurchase)?.step)).toEqual(expected);
});

const parcel = Return({ receiptNumber: "RT1" });
// Not every status asks something of the buyer: at 21 the step is null, and from 22 on the
// replacement can be confirmed.
test.each([
  [17, {}, "inputReceipt"],
  [18, { complainReturn: parcel }, "return"],
  [20, { complainReturn: parcel, replacement: parcel }, "replacement"],
  [21, { complainReturn: parcel, replacement: parcel }, null],
  [22, { complainReturn: parcel, replacement: parcel }, "confirmReplacement"],
  [24, { complainReturn: parcel, replacement: parcel }, "confirmReplacement"],
])("shows the buyer's next step, if any, and a certified store's unpaid fine at status %i", (status, parcels, step) => {
  const complainOfficialStore = ComplainOfficialStore({ id: 9, status, ...parcels });
  const order = { isOrderCertified: 1, complainAction: 8, complainOfficialStore };
  expect(summaryOf(order, null, true)).toMatchObject({ step, solution: "Tukar Barang (Retur)", hasShares: false });
  // The same order viewed by the seller: an unpaid fine comes first at each of these statuses,
  // however far the parcels are.
  expect(summaryOf(order, { paymentStatus: "pending" }, false)?.step).toBe("payFine");
});

// After the order and the fine, the columns are the solution, `hasShares`, whether there is a
// returned parcel, and the status. A requested change replaces the first solution in the summary:
// action 1 with change 2 shows "Pengurangan Harga". An agreed refund has a parcel, unless the
// order is for a game item.
test.each([
  [{ complainAction: 1 }, null, "Full Refund", false, false, "Menunggu Konfirmasi Seller"],
  [
    { complainAction: 1, complainActionChange: 2 },
    null,
    "Pengurangan Harga",
    true,
    false,
    "Menunggu Konfirmasi Seller",
  ],
  [{ complainAction: 2, complainActionChange: 1 }, null, "Full Refund", false, false, "Menunggu Konfirmasi Seller"],
  [{ ...agreed, complainAction: 2 }, waits, null, false, false, "Menunggu Konfirmasi Seller"],
  [
    { ...agreed, complainAction: 2, complainActionChange: 2 },
    null,
    "Pengurangan Harga",
    true,
    false,
    "Menunggu Konfirmasi Seller",
  ],
  [agreed, waits, "Full Refund", true, true, "Retur Input Resi"],
  [{ ...agreed, type: "account_item" }, waits, "Full Refund", true, false, "Retur Input Resi"],
])(
  "summarises the complaint for the buyer of an order with %o",
  (order, charge, solution, hasShares, hasParcel, status) => {
    const summary = summaryOf(order, charge, true);
    expect(summary).toMatchObject({ solution, hasShares, status });
    // Only the presence of the parcel is compared, not what it contains.
    expect(!!summary?.returned).toBe(hasParcel);
  },
);

test("shows no summary for a parcel that never came", () => {
  // The result is null, not an empty summary, so callers have to handle an order without one.
  expect(summaryOf({ complainAction: 3 }, null, true)).toBeNull();
});

// Several rows carry leftovers that would matter in an open complaint, such as `autoFinishAt`,
// `expire` or a return at status 12. A finished order must ignore them; only a return that was
// completed keeps its own label.
test.each([
  ["a price reduction", { complainAction: 2 }, null, "Selesai"],
  [
    "a price reduction by a certified store",
    { complainAction: 2, isOrderCertified: 1, autoFinishAt: "2026-01-05 10:00:00" },
    null,
    "Selesai",
  ],
  [
    "a closed complaint about a certified store",
    { complainAction: 2, isOrderCertified: 1, complainOfficialStore: ComplainOfficialStore({ status: 14 }) },
    null,
    "Selesai",
  ],
  ["an order that ended before the product was back", agreed, { ...sent, status: 12, expire: "5 Jan 2026" }, "Selesai"],
  ["a finished return", agreed, { ...sent, status: 14 }, "Retur Pesanan Selesai"],
])("leaves nothing to do after %s", (_, order, charge, status) => {
  const settled = { status, isDone: true, end: null, step: null };
  // The status comes after the spread, so no row can reopen the order.
  expect(summaryOf({ ...order, statusTransaction: 8 }, charge, true)).toMatchObject(settled);
});
