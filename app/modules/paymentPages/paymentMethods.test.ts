/*
 * Checks the quick choices and the notices of methods that can't be chosen, with small models
 * built by one helper.
 */
import { expect, test } from "vitest";
import { PaymentModel } from "@/modules/payment/payment.model";
import { latestPaymentMethods, paymentMethodNotice } from "./paymentMethods";

const method = (channelCode: string, about = {}) => PaymentModel({ channelCode, name: channelCode, ...about });

// X takes at most Rp100.000. With one rupiah more, it leaves no quick choice at all if it was the
// last method, and is just missing beside A.
test.each([
  ["X", 100_000, "X A"],
  ["X", 100_001, ""],
  ["A", 100_001, "A"],
  ["A", 100_000, "A X"],
  ["SHUT", 1, ""],
  ["GONE", 1, ""],
  ["BALANCE", 1, ""],
  [null, 1, ""],
])("if the last method was %s, the quick choices for Rp%d are %j", (lastUsed, total, quick) => {
  const offered = [method("A"), method("BALANCE"), method("SHUT", { isMaintenance: 1 }), method("X", { max: 100_000 })];
  const found = latestPaymentMethods(offered, lastUsed, total);
  expect(found.map(({ channelCode }) => channelCode).join(" ")).toBe(quick);
});

// The first matching reason wins: maintenance, then disabled, then the maximum. An empty text
// still blocks the method, only null doesn't. An amount equal to the maximum passes.
test.each([
  [{ isMaintenance: 1, description: "Sedang diperbaiki", isDisabled: 1 }, "Sedang diperbaiki"],
  [{ isMaintenance: 1 }, ""],
  [{ isDisabled: 1, disabledReason: "Minimal Rp10.000", max: 1 }, "Minimal Rp10.000"],
  [{ max: 49_999, maxWording: "Maksimal Rp49.999" }, "Maksimal Rp49.999"],
  [{ max: 50_000 }, null],
])("a method with %o has the notice %j for Rp50.000", (about, notice) => {
  expect(paymentMethodNotice(method("A", about), 50_000)).toBe(notice);
});
