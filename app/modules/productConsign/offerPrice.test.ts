/*
 * Checks the slider's price rules and the fee of an offer with tables of values around each limit.
 * The slider cases run in the order of real use: the dragged price is computed first, and that
 * result is what gets released.
 */
import { expect, test } from "vitest";
import { FeeModel } from "@/modules/consign/consign.model";
import { ProductModel } from "@/modules/product/product.model";
import { offerFee } from "./offerFee";
import { draggedPrice, isCuratedPrice, offerStep, releasedPrice } from "./offerPrice";

// Both limits are exclusive below: a maximum of exactly 100000 already leaves the step of 1000,
// and a minimum of exactly 500000 already gets 50000.
test.each([
  [0, 99_999, 1_000],
  [0, 100_000, 5_000],
  [499_999, 600_000, 5_000],
  [500_000, 600_000, 50_000],
])("with rangePriceMin %i and rangePriceMax %i, the slider's step is %i", (rangePriceMin, rangePriceMax, step) =>
  expect(offerStep(ProductModel({ rangePriceMin, rangePriceMax }))).toBe(step),
);

/**
 * Eight steps of 5000 wide, so dragging snaps to steps.
 */
const wide = { min: 110_000, max: 150_000 };
/**
 * Exactly one step wide, so dragging shows the raw value and only the release picks an end.
 */
const narrow = { min: 200_000, max: 205_000 };
// 123456 leaves a rest of 3456 and moves up to 125000, while a rest of 0.5 is dropped. 149000
// would become 150000, but is cut to the maximum of 147000.
test.each([
  [123_456, wide, 125_000, 125_000],
  [120_000.5, wide, 120_000, 120_000],
  [149_000, { min: 110_000, max: 147_000 }, 147_000, 147_000],
  [109_999, wide, 110_000, 110_000],
  [202_499, narrow, 202_499, 200_000],
  [202_500, narrow, 202_500, 205_000],
])("a slider at %s in the range %o shows %i, and selects %i on release", (value, range, dragged, released) => {
  expect(draggedPrice(value, range, 5_000)).toBe(dragged);
  expect(releasedPrice(dragged, range, 5_000)).toBe(released);
});

test.each([
  [199_999, "isn't", false],
  [200_000, "is", true],
  [205_000, "is", true],
  [205_001, "isn't", false],
])("with a curated range from 200000 to 205000, the price %i %s curated", (price, _, isCurated) => {
  const product = ProductModel({ rangePriceMinCurated: 200_000, rangePriceMaxCurated: 205_000 });
  expect(isCuratedPrice(product, price)).toBe(isCurated);
  // With only a lower end there is no curated range, whatever the price.
  expect(isCuratedPrice(ProductModel({ rangePriceMinCurated: 1 }), price)).toBe(false);
});

/**
 * The two bands meet without a gap for whole prices and end at 999999, so an offer of 1000000 has
 * no fee.
 */
const fixed = FeeModel({ min: 0, max: 99_999, fee: 15_000, type: "fixed" });
const share = FeeModel({ min: 100_000, max: 999_999, fee: 5, type: "percentage" });
test.each([
  [50_000, null, null, 15_000],
  [50_000, "nominal", 20_000, 0],
  [50_000, "flat", 5_000, 5_000],
  [100_010, null, null, 5_000.5],
  [200_000, "percentage", 25, 7_500],
  [200_000, "percentage", 120, 0],
  [1_000_000, null, null, null],
])(
  "for an offer of %i with the discount type %s and the discount %s, the fee is %s",
  (price, rateDiscountType, rateDiscountFee, fee) =>
    expect(offerFee([fixed, share], ProductModel({ rateDiscountType, rateDiscountFee }), price)).toBe(fee),
);
