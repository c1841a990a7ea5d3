/*
 * Runs `hasQuestions` on products decoded from JSON. A product without a type counts as goods, and
 * a missing `additional_data` has to decode to something with a length.
 */
import { expect, test } from "vitest";
import { ProductModel } from "./product.model";
import { hasQuestions } from "./productKind";

test("asks the buyer questions only for game accounts and items, even if another product contains questions", () => {
  const about = (type?: string) => ProductModel.fromJson({ id: 1, type, additional_data: [{ label: "Server" }] });
  expect([about(), about("product"), about("account_item")].map(hasQuestions)).toEqual([false, false, true]);
  expect(hasQuestions(ProductModel.fromJson({ id: 1, type: "account_item" }))).toBe(false);
});
