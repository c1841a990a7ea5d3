import { expect, test } from "vitest";
import { DataProductReviewModel } from "./productReview.model";

test("amounts that are missing count as 0, a product without a number is refused", () => {
  const { total, data } = DataProductReviewModel.fromJson({ data: [{ id: 7, stock: 2 }] });
  expect(total).toBe(0);
  expect(data[0]?.toJSON()).toMatchObject({ id: 7, price: 0, stock: 2, count_sale: 0, fee: 0, store_id: null });
  expect(() => DataProductReviewModel.fromJson({ data: [{}] })).toThrow("ProductReviewModel.id");
});
