import { expect, test } from "vitest";
import { ProductModel } from "../product/product.model";
import { answerFields, isAnswered } from "./responseConsign.service";

const range = { rangePriceMinCurated: 200_000, rangePriceMaxCurated: 205_000 };
const fresh = ProductModel(range);
const onSale = ProductModel({ ...range, approvedAt: "2024-05-01 10:00:00" });
const cancel_reason = "Harga downprice tidak cocok.";

test.each([
  [fresh, true, 200_000.4, { st_review: "approve", price_fix: "200000", is_curated: "1" }],
  [fresh, true, 150_000, { st_review: "approve", price_fix: "150000", is_curated: "0" }],
  [onSale, true, 200_000, { st_review: "approve", price_fix: "200000", is_curated: "1", is_decline_downprice: "0" }],
  [
    onSale,
    true,
    150_000,
    { st_review: "approve", price_fix: "150000", is_curated: "0", cancel_reason, is_decline_downprice: "0" },
  ],
  [
    fresh,
    false,
    0,
    { st_review: "decline", price_fix: "0", is_curated: "0", cancel_reason, is_decline_downprice: "0" },
  ],
  [
    onSale,
    false,
    200_000,
    { st_review: "decline", price_fix: "200000", is_curated: "0", cancel_reason, is_decline_downprice: "1" },
  ],
])("builds the request fields for the answer to an offer, case %#", (product, accept, price, fields) =>
  expect(answerFields(product, { accept, price })).toEqual(fields),
);

test.each([
  ["approve", true, true],
  ["decline", false, true],
  ["approve", false, true],
  ["change", true, false],
  ["expired", true, false],
  ["expired", false, false],
])("a product with the status %s proves that the answer arrived (accepted: %s): %s", (stReview, accept, isHeard) =>
  expect(isAnswered(ProductModel({ stReview }), { accept, price: 0 })).toBe(isHeard),
);
