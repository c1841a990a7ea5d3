/*
 * Builds products from server-style JSON with ProductModel.fromJson, so the key names and the
 * model's defaults are tested along with the rules for the bar. A missing stock becomes null
 * there, which counts as available for goods.
 */
import { expect, test } from "vitest";
import { bottomBarKind, hasQuestions, type ProductKind } from "./bottomBar";
import { ProductModel } from "./product.model";

/**
 * The date has long passed, and the bar is still "bid": bottomBarKind asks only whether there is
 * an end, and isBiddingOver decides between "bid" and "result".
 */
const running = { snatch_duration: "2024-05-01 13:45:10" };
const data_bidders = [{ buyer_id: 7, amount: "60000" }];

interface Case {
  kind?: ProductKind;
  product: object;
  isOver?: boolean;
  bar: string;
}
test.each<Case>([
  { product: { stock: 3 }, bar: "actions" },
  { product: {}, bar: "actions" },
  { product: { stock: 0 }, bar: "actions" },
  { product: { stock: 0, data_bidders: [] }, bar: "actions" },
  { product: { stock: 0, data_bidders }, bar: "result" },
  { product: { stock: 0, is_first_buyer: false }, bar: "result" },
  { product: { stock: 3, data_bidders }, bar: "actions" },
  { product: { stock: 0, ...running }, bar: "bid" },
  { product: { stock: 0, ...running }, isOver: true, bar: "result" },
  { kind: "accountItem", product: { stock: 1 }, bar: "actions" },
  { kind: "accountItem", product: { stock: 0 }, bar: "result" },
])("for $kind $product, the bottom bar is $bar", ({ kind = "goods", product, isOver = false, bar }) => {
  expect(bottomBarKind(kind, ProductModel.fromJson({ id: 1, ...product }), isOver)).toBe(bar);
});

test("asks the buyer questions only for game accounts and items, even if other goods contain some", () => {
  // Without a type the product counts as goods, so its label alone leads to no question.
  const about = (type?: string) => ProductModel.fromJson({ id: 1, type, additional_data: [{ label: "Server" }] });
  expect([about(), about("product"), about("account_item")].map(hasQuestions)).toEqual([false, false, true]);
  expect(hasQuestions(ProductModel.fromJson({ id: 1, type: "account_item" }))).toBe(false);
});
