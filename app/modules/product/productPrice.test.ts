/*
 * Checks `priceOf` against a table of products and chosen variants decoded from JSON. Each row
 * gives the price to pay and the expected reduction, or null where nothing is reduced.
 */
import { expect, test } from "vitest";
import { ProductModel } from "./product.model";
import { priceOf } from "./productPrice";
import { ProductVariant } from "./productVariant.model";

const plain = { price: 100_000 };
/**
 * For a product, `price` is already the reduced one: 100,000 - 10,000 = 90,000.
 */
const cut = { price: 90_000, price_down: 100_000, price_down_change: 10_000, discount: 10 };
/**
 * For a variant, `price` is the full one and `discount_price` is what the buyer pays: 125,000 -
 * 100,000 = 25,000, which is 20%.
 */
const reduced = { price: 125_000, discount_price: 100_000, discount_percentage: 20 };

test.each([
  ["a product", plain, null, 100_000, null],
  ["a reduced product", cut, null, 90_000, { initialPrice: 100_000, cut: 10_000, percent: 10 }],
  [
    "a reduced product without a percentage",
    { ...cut, discount: null },
    null,
    90_000,
    { initialPrice: 100_000, cut: 10_000, percent: 10 },
  ],
  ["a variant", plain, { price: 125_000 }, 125_000, null],
  ["a variant without a price", plain, {}, 100_000, null],
  ["a reduced variant", plain, reduced, 100_000, { initialPrice: 125_000, cut: 25_000, percent: 20 }],
  [
    "a reduced variant of a reduced product",
    cut,
    reduced,
    100_000,
    { initialPrice: 125_000, cut: 25_000, percent: 20 },
  ],
  ["a full-price variant of a reduced product", cut, { price: 125_000 }, 125_000, null],
  [
    "a variant with a percentage but without a reduced price",
    plain,
    { price: 125_000, discount_percentage: 20 },
    125_000,
    null,
  ],
])("calculates the price and the reduction of %s", (_, product, variant, price, reduction) => {
  // A null variant stays null, which stands for a buyer who has not chosen.
  const chosen = variant && ProductVariant.fromJson(variant);
  expect(priceOf(ProductModel.fromJson({ id: 1, ...product }), chosen)).toEqual({ price, reduction });
});
