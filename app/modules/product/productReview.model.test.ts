/*
 * Decodes a list with one sparse product to pin down the defaults, then one with an empty product,
 * where the error has to name the missing field.
 */
import { expect, test } from "vitest";
import { DataProductReviewModel } from "./productReview.model";

test("reads missing counts as 0 and a missing price as null, and refuses a product without an id", () => {
  const { total, data } = DataProductReviewModel.fromJson({ data: [{ id: 7, stock: 2 }] });
  expect(total).toBe(0);
  expect(data[0]?.toJSON()).toMatchObject({ id: 7, price: null, stock: 2, count_sale: 0, fee: null, store_id: null });
  expect(() => DataProductReviewModel.fromJson({ data: [{}] })).toThrow("ProductReviewModel.id");
});
