/*
 * Checks which smaller quantity `fewerOf` offers, and how sold-out lines are kept apart from those
 * that can still be bought.
 */
import { expect, test } from "vitest";
import { CartModel, Product } from "./cart.model";
import { fewerOf, isStoreSelected, processableIn, unprocessableIn } from "./cartLines";

test.each([
  ["reduces the quantity by one", { qty: 3 }, 2],
  ["doesn't reduce the quantity below the minimum", { qty: 3, minimumBuy: 3 }, null],
  ["doesn't reduce a quantity of one", { qty: 1 }, null],
  ["reduces the quantity to the stock that is left", { qty: 9, stock: 4 }, 4],
  ["doesn't reduce the quantity if the stock is below the minimum", { qty: 9, stock: 1, minimumBuy: 2 }, null],
  ["treats a missing quantity as one piece", {}, null],
])("%s", (_, line, fewer) => {
  expect(fewerOf(Product({ id: 1, cartId: 1, ...line }))).toBe(fewer);
});

const line = (cartId: number, stock: number | null, selected = 0) => Product({ id: cartId, cartId, stock, selected });

test("separates sold-out lines, and ignores them when it checks whether a store is selected", () => {
  const store = CartModel({ id: 1, products: [line(1, 5, 1), line(2, 0), line(3, null, 1)] });
  const soldOut = CartModel({ id: 2, products: [line(4, 0)] });
  // The second store has only a sold-out line, so `processableIn` drops the whole store.
  expect(processableIn([store, soldOut]).map(({ products }) => products.map(({ cartId }) => cartId))).toEqual([[1, 3]]);
  expect(unprocessableIn([store, soldOut]).map(({ cartId }) => cartId)).toEqual([2, 4]);
  expect(isStoreSelected(store)).toBe(true);
  expect(isStoreSelected(store.copyWith({ products: [line(1, 5, 1), line(3, 5)] }))).toBe(false);
});
