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
])("a fine is paid but once: %s", (_, about, expected) => {
  expect(isFineUntouched(ComplaintChargeModel({ id: 1, ...about }))).toBe(expected);
});

test("a payment goes on by the chosen method where the answer names none", () => {
  const channelOf = (paymentChannel: string | null) =>
    fineInvoice(ComplaintChargeModel({ id: 1, paymentChannel }), "QRIS").paymentChannel;
  expect([channelOf(null), channelOf("BCA_VA")]).toEqual(["QRIS", "BCA_VA"]);
});
