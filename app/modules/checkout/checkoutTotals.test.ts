import { expect, test } from "vitest";
import { cartTotals, productTotals } from "./checkoutTotals";
import { ShippingDeliveryServiceModell, ShippingInsuranceModel, ShippingSelectedCourierModel } from "./shipping.model";

const courier = ShippingDeliveryServiceModell({ code: "JNE:reg", price: 15_000 });

test("a cart's fees count once for each parcel whose courier is chosen", () => {
  const lines = [
    { price: 100_000, qty: 3 },
    { price: 50_000, qty: null },
  ];
  const chosen = { courier, insuranceFee: 4_000, isWoodPackage: 1 };
  const couriers = [
    ShippingSelectedCourierModel({ index: 0, ...chosen }),
    ShippingSelectedCourierModel({ index: 1, ...chosen, isWoodPackage: 0 }),
    ShippingSelectedCourierModel({ index: 2, ...chosen, courier: null }),
  ];
  expect(cartTotals(lines, couriers, 25_000)).toEqual({
    goods: 350_000,
    delivery: 30_000,
    woodPacking: 25_000,
    insurance: 8_000,
    total: 413_000,
  });
});

test.each([
  [{}, 200_000],
  [{ courier }, 215_000],
  [{ courier, isInsurance: true }, 218_000],
  [{ isInsurance: true }, 200_000],
  [{ courier, isWoodPacking: true }, 240_000],
])("two pieces of a product with %o cost %i", (choice, total) => {
  const insurances = [
    ShippingInsuranceModel({ code: "sicepat", insuranceFee: 9_000 }),
    ShippingInsuranceModel({ code: "jne", insuranceFee: 3_000 }),
  ];
  const purchase = { price: 100_000, qty: 2, woodenPackingFee: 25_000, insurances };
  const nothing = { courier: null, isInsurance: false, isWoodPacking: false };
  expect(productTotals({ ...purchase, ...nothing, ...choice }).total).toBe(total);
});
