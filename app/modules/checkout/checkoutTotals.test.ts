/*
 * Checks how goods, delivery, wooden crates and insurance add up, for a cart of several parcels
 * and for a single product. The fixtures below are shared by the tests, which vary only the
 * choices made for a parcel.
 */
import { expect, test } from "vitest";
import { there, waiting } from "@/core/loaded";
import { cartTotals, productTotals } from "./checkoutTotals";
import { Parcel } from "./parcel";
import { ShippingDeliveryServiceModel, ShippingInsuranceModel } from "./shipping.model";

/**
 * The courier has to match the insurance "jne" despite the different case and the suffix after the
 * colon. "sicepat" comes first, so taking the first fee would give wrong sums.
 */
const courier = ShippingDeliveryServiceModel({ code: "JNE:reg", price: 15_000 });
const insurances = there([
  ShippingInsuranceModel({ code: "sicepat", insuranceFee: 9_000 }),
  ShippingInsuranceModel({ code: "jne", insuranceFee: 3_000 }),
]);

test("adds the fees once for each parcel in the cart that has a courier", () => {
  const lines = [
    { price: 100_000, qty: 3 },
    { price: 50_000, qty: null },
  ];
  const chosen = { courier, insurances, isInsurance: true, isWoodPacking: true };
  // Two parcels have a courier, giving 2 x 15,000 for delivery and 2 x 3,000 for insurance. Only
  // the first of them adds a crate; the third parcel adds nothing, although it asks for both
  // extras.
  const parcels = [Parcel(chosen), Parcel({ ...chosen, isWoodPacking: false }), Parcel({ ...chosen, courier: null })];
  expect(cartTotals(lines, parcels, 25_000)).toEqual({
    goods: 350_000,
    delivery: 30_000,
    woodPacking: 25_000,
    insurance: 6_000,
    total: 411_000,
  });
});

// One unknown part, such as a loading fee, makes the whole total null instead of too low.
test.each([
  ["without a courier", {}, 200_000],
  ["with a courier", { courier }, 215_000],
  ["with a courier and insurance", { courier, isInsurance: true }, 218_000],
  ["with insurance but without a courier", { isInsurance: true }, 200_000],
  ["with a courier and a wooden crate", { courier, isWoodPacking: true }, 240_000],
  ["whose insurance fee is loading", { courier, isInsurance: true, insurances: waiting }, null],
  ["with a courier whose price is unknown", { courier: courier.copyWith({ price: null }) }, null],
])("the total for two pieces of a product %s is $2", (_, choice, total) => {
  const parcel = Parcel({ insurances, ...choice });
  expect(productTotals({ price: 100_000, qty: 2 }, parcel, 25_000).total).toBe(total);
});

// An unknown fee times zero crates has to count as 0, so 100,000 + 15,000 remains a known total.
test("has no total while the price of a chosen wooden crate is unknown, but has a total if no crate is chosen", () => {
  const totalOf = (isWoodPacking: boolean) =>
    productTotals({ price: 100_000, qty: 1 }, Parcel({ courier, isWoodPacking }), null).total;
  expect([totalOf(true), totalOf(false)]).toEqual([null, 115_000]);
});
