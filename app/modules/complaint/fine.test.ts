/*
 * Checks when a seller may start paying a fine and which payment channel the resulting invoice
 * carries. A start is refused once the fine is paid or while an earlier payment can still be
 * continued. What counts as open depends on the channel: a BCA_VA transfer needs an account number
 * and the status PENDING, other channels only a payment code.
 */
import { expect, test } from "vitest";
import { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { canStartFinePayment, fineInvoice } from "./fine";

// An expiry time in the past ends a started payment even though its code is still there, so the
// seller can begin again.
test.each([
  ["lets the seller pay a fine before any payment has begun", {}, true],
  [
    "doesn't let the seller pay a fine again while a bank transfer is awaited",
    { paymentChannel: "BCA_VA", paymentAccountNumber: "39", paymentStatus: "PENDING" },
    false,
  ],
  [
    "lets the seller pay a fine again after the bank transfer has expired",
    { paymentChannel: "BCA_VA", paymentAccountNumber: "39", paymentStatus: "EXPIRED" },
    true,
  ],
  [
    "doesn't let the seller pay a fine again while a QRIS payment is open",
    { paymentChannel: "QRIS", paymentCode: "x" },
    false,
  ],
  [
    "lets the seller pay a fine again after the QRIS payment has expired",
    { paymentChannel: "QRIS", paymentCode: "x", paymentExpiredAt: "2020-01-01 10:00:00" },
    true,
  ],
  ["doesn't let the seller pay a fine that is paid", { paymentPaidAt: "2026-01-02 10:00:00" }, false],
])("%s", (_, about, expected) => {
  expect(canStartFinePayment(ComplaintChargeModel({ id: 1, ...about }))).toBe(expected);
});

test("continues with the chosen payment method when the response names none", () => {
  const channelOf = (paymentChannel: string | null) =>
    fineInvoice(ComplaintChargeModel({ id: 1, paymentChannel }), "QRIS").paymentChannel;
  // The channel in the response wins; the chosen method only fills in for null.
  expect([channelOf(null), channelOf("BCA_VA")]).toEqual(["QRIS", "BCA_VA"]);
});
