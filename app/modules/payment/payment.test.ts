/*
 * Checks the payment helpers with tables of inputs and expected results, without a server or a
 * page. The cases sit on the edges: a sum equal to the balance or to a method's limit, and one
 * rupiah more. Methods are built by one small helper, so that each row names just what matters to
 * it.
 */
import { expect, test } from "vitest";
import { PaymentModel } from "./payment.model";
import { amountToCheck, walletShare } from "./paymentAmount";
import { isUnpaid, PaymentDetailModel } from "./paymentDetail.model";
import { latestPaymentMethods, paymentMethodNotice } from "./paymentMethods";
import { timeLeft } from "./timeLeft";

const method = (channelCode: string, about = {}) => PaymentModel({ channelCode, name: channelCode, ...about });

// At Rp100.001 the wallet leaves 1 for the method; at Rp100.000 it covers everything, and the full
// sum is checked instead of 0.
test.each([
  // the amount to pay, whether the wallet is used, the wallet's share, the amount for the payment method
  [150_000, false, "none", 150_000],
  [150_000, true, "part", 50_000],
  [100_001, true, "part", 1],
  [100_000, true, "all", 100_000],
])(
  "for a payment of Rp%d and a balance of Rp100.000 (used: %s), the wallet pays %s of the amount",
  (payInTotal, useVlWallet, share, checked) => {
    const paying = { payInTotal, useVlWallet, userModel: { balance: 100_000 } };
    expect(walletShare(paying)).toBe(share);
    expect(amountToCheck(paying)).toBe(checked);
    // A missing user counts as a balance of 0, so a wallet in use still gives "part".
    expect(walletShare({ ...paying, userModel: null })).toBe(useVlWallet ? "part" : "none");
  },
);

// When the last method can't be used, there are no quick choices, not even the usable A.
test.each([
  ["X", 100_000, "X A"],
  ["X", 100_001, ""],
  ["A", 100_001, "A"],
  ["A", 100_000, "A X"],
  ["SHUT", 1, ""],
  ["GONE", 1, ""],
  ["BALANCE", 1, ""],
  [null, 1, ""],
])("after a payment with %s, the quick choices for Rp%d are %j", (lastUsed, total, quick) => {
  const offered = [method("A"), method("BALANCE"), method("SHUT", { isMaintenance: 1 }), method("X", { max: 100_000 })];
  const found = latestPaymentMethods(offered, lastUsed, total);
  expect(found.map(({ channelCode }) => channelCode).join(" ")).toBe(quick);
});

// Maintenance outranks disabling, which outranks the limit. An empty notice still differs from
// null, which means no notice.
test.each([
  [{ isMaintenance: 1, description: "Sedang diperbaiki", isDisabled: 1 }, "Sedang diperbaiki"],
  [{ isMaintenance: 1 }, ""],
  [{ isDisabled: 1, disabledReason: "Minimal Rp10.000", max: 1 }, "Minimal Rp10.000"],
  [{ max: 49_999, maxWording: "Maksimal Rp49.999" }, "Maksimal Rp49.999"],
  [{ max: 50_000 }, null],
])("a method with %o has the notice %j for Rp50.000", (about, notice) => {
  expect(paymentMethodNotice(method("A", about), 50_000)).toBe(notice);
});

// Seconds of 0 are dropped, but the separator before them stays.
test.each([
  [7_530, " ", "2h 5m 30s"],
  [3_600, " ", "1h 0m "],
  [45, " ", "0m 45s"],
  [3_725, " | ", "1h | 2m | 5s"],
  [120, " | ", "2m | "],
] as const)("formats %d seconds with the separator %j as %j", (seconds, separator, text) => {
  expect(timeLeft(seconds, separator)).toBe(text);
});

test("counts an invoice as paid unless its payment is pending or has expired", () => {
  const unpaid = ["PENDING", "EXPIRED", "PAID", "VERIFIED", null].filter((statusPayment) =>
    isUnpaid(PaymentDetailModel({ statusPayment })),
  );
  expect(unpaid).toEqual(["PENDING", "EXPIRED"]);
});
