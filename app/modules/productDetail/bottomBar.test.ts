/*
 * Checks which bar a product page shows at its bottom, by building products from server-style JSON
 * and passing them to `bottomBarKind`. The cases cover its order of decisions: game accounts go by
 * stock alone, then bidding comes before stock, and finally a sold product needs a sign of buyers
 * to show a result.
 */
import { expect, test } from "vitest";
import { ProductModel } from "@/modules/product/product.model";
import type { ProductKind } from "@/modules/product/productKind";
import { bottomBarKind } from "./bottomBar";

/**
 * The date may lie in the past: the function only checks that a duration is set, and `isOver` says
 * whether bidding has ended.
 */
const running = { snatch_duration: "2024-05-01 13:45:10" };
const data_bidders = [{ buyer_id: 7, amount: "60000" }];

interface Case {
  kind?: ProductKind;
  product: object;
  isOver?: boolean;
}
// Each row holds a description, the expected bar and the input. Kind and `isOver` default to
// ordinary goods and bidding that isn't over.
test.each<[string, string, Case]>([
  ["a product in stock", "actions", { product: { stock: 3 } }],
  ["a product whose stock is unknown", "actions", { product: {} }],
  ["a sold product without bids", "actions", { product: { stock: 0 } }],
  ["a sold product with an empty list of bids", "actions", { product: { stock: 0, data_bidders: [] } }],
  ["a sold product with bids", "result", { product: { stock: 0, data_bidders } }],
  ["a product that another member has bought first", "result", { product: { stock: 0, is_first_buyer: false } }],
  ["a product in stock with bids", "actions", { product: { stock: 3, data_bidders } }],
  ["a sold product that is open to bids", "bid", { product: { stock: 0, ...running } }],
  ["a product whose bidding is over", "result", { product: { stock: 0, ...running }, isOver: true }],
  ["a game account in stock", "actions", { kind: "accountItem", product: { stock: 1 } }],
  ["a sold game account", "result", { kind: "accountItem", product: { stock: 0 } }],
])("for %s, the bottom bar is '%s'", (_, bar, { kind = "goods", product, isOver = false }) => {
  expect(bottomBarKind(kind, ProductModel.fromJson({ id: 1, ...product }), isOver)).toBe(bar);
});
