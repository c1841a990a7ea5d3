/*
 * Checks the two decisions around a seller's answer to an offer: which fields are sent, and
 * whether the product's later status proves that the answer arrived. Both work on plain products,
 * so no request is made.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import { answerFields, isAnswered } from "./responseConsign.service";

const range = { rangePriceMinCurated: 200_000, rangePriceMaxCurated: 205_000 };
/**
 * The two products differ only in approvedAt, which is what marks a product as having been on
 * sale.
 */
const fresh = ProductModel(range);
const onSale = ProductModel({ ...range, approvedAt: "2024-05-01 10:00:00" });
/**
 * Named like the request field so that the expected objects can use the shorthand.
 */
const cancel_reason = "Harga downprice tidak cocok.";

// 200000.4 lies in the curated range and is sent as "200000", because the fraction is cut off. In
// the last case the price is curated too, but a declined offer is sent with is_curated "0" and a
// reason.
test.each([
  [
    "accepts the curated price of a new product",
    fresh,
    true,
    200_000.4,
    { st_review: "approve", price_fix: "200000", is_curated: "1" },
  ],
  [
    "accepts another price of a new product",
    fresh,
    true,
    150_000,
    { st_review: "approve", price_fix: "150000", is_curated: "0" },
  ],
  [
    "accepts the curated price of a product on sale",
    onSale,
    true,
    200_000,
    { st_review: "approve", price_fix: "200000", is_curated: "1", is_decline_downprice: "0" },
  ],
  [
    "accepts another price of a product on sale",
    onSale,
    true,
    150_000,
    { st_review: "approve", price_fix: "150000", is_curated: "0", cancel_reason, is_decline_downprice: "0" },
  ],
  [
    "declines the offer for a new product",
    fresh,
    false,
    0,
    { st_review: "decline", price_fix: "0", is_curated: "0", cancel_reason, is_decline_downprice: "0" },
  ],
  [
    "declines the offer for a product on sale",
    onSale,
    false,
    200_000,
    { st_review: "decline", price_fix: "200000", is_curated: "0", cancel_reason, is_decline_downprice: "1" },
  ],
])("builds the request fields for a seller who %s", (_, product, accept, price, fields) =>
  expect(answerFields(product, { accept, price })).toEqual(fields),
);

// A declined offer counts as answered with any status except a still open request ("change") or an
// expired one, hence even with "approve". An accepted offer needs the product to be live.
test.each([
  ["approve", true, "counts", true],
  ["decline", false, "counts", true],
  ["approve", false, "counts", true],
  ["change", true, "doesn't count", false],
  ["expired", true, "doesn't count", false],
  ["expired", false, "doesn't count", false],
])("with the product status %s, the seller's answer (accepted: %s) %s as arrived", (stReview, accept, _, isHeard) =>
  expect(isAnswered(ProductModel({ stReview }), { accept, price: 0 })).toBe(isHeard),
);
