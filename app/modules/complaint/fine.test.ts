import { expect, test } from "vitest";
import { ComplaintChargeModel } from "./complaint.model";
import { fineInvoice, isFineUntouched } from "./fine";

test.each([
  ["nobody has begun", {}, true],
  [
    "a bank transfer is awaited",
    { paymentChannel: "BCA_VA", paymentAccountNumber: "39", paymentStatus: "PENDING" },
    false,
  ],
  [
    "that transfer has failed",
    { paymentChannel: "BCA_VA", paymentAccountNumber: "39", paymentStatus: "EXPIRED" },
    true,
  ],
  ["another way to pay is open", { paymentChannel: "QRIS", paymentCode: "x" }, false],
  ["its time is over", { paymentChannel: "QRIS", paymentCode: "x", paymentExpiredAt: "2020-01-01 10:00:00" }, true],
  ["it is paid", { paymentPaidAt: "2026-01-02 10:00:00" }, false],
])("offers to pay a fine only while no payment is open or done: %s", (_, about, expected) => {
  expect(isFineUntouched(ComplaintChargeModel({ id: 1, ...about }))).toBe(expected);
});

test("continues with the chosen payment method when the response names none", () => {
  const channelOf = (paymentChannel: string | null) =>
    fineInvoice(ComplaintChargeModel({ id: 1, paymentChannel }), "QRIS").paymentChannel;
  expect([channelOf(null), channelOf("BCA_VA")]).toEqual(["QRIS", "BCA_VA"]);
});
