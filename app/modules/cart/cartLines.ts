import { quantityRange } from "@/modules/checkout/quantityRange";
import type { CartModel, Product } from "./cart.model";

/** Whether a line can still be bought. If the stock is unknown, the server decides. */
const isProcessable = ({ stock }: Product) => stock === null || stock >= 1;

/** Returns the stores with the lines that can still be bought. */
export const processableIn = (carts: readonly CartModel[]): readonly CartModel[] =>
  keepLines(carts, isProcessable).filter(({ products }) => products.length);

export const unprocessableIn = (carts: readonly CartModel[]): readonly Product[] =>
  carts.flatMap(({ products }) => products.filter((line) => !isProcessable(line)));

/** Whether all lines of a store that can still be bought are selected. */
export const isStoreSelected = ({ products }: CartModel) =>
  products.filter(isProcessable).every(({ selected }) => selected === 1);

/** A line without a quantity counts as one piece. */
export const piecesOf = ({ qty }: Product) => qty || 1;

/** Returns the next smaller quantity that can be bought. Null if the line can only be removed. */
export function fewerOf(line: Product): number | null {
  const { min, max } = quantityRange(line.minimumBuy, line.stock);
  const fewer = Math.min(piecesOf(line) - 1, max);
  return fewer < min ? null : fewer;
}

/** Returns the cart with only the lines that go to the checkout. */
export const chosenIn = (carts: readonly CartModel[]) =>
  keepLines(carts, (line) => isProcessable(line) && line.selected === 1);

export const linesIn = (carts: readonly CartModel[]) => carts.flatMap(({ products }) => products);

/** Returns the goods in the form that `noticeOfChange` compares. */
export const goodsIn = (carts: readonly CartModel[]) =>
  linesIn(carts).map(({ cartId: id, name, price, qty }) => ({ id, name, price, qty }));

/** The buyer's changes to the lines, by `cartId`. */
export type LineChanges = ReadonlyMap<number, Partial<Pick<Product, "qty" | "selected">>>;

/** Returns the cart with these changes. A store without changes stays the same object. */
export const withChanges = (carts: readonly CartModel[], changes: ReadonlyMap<number, Partial<Product>>) =>
  carts.map((store) => {
    if (!store.products.some(({ cartId }) => changes.has(cartId))) return store;
    return store.copyWith({ products: store.products.map((line) => line.copyWith(changes.get(line.cartId) ?? {})) });
  });

export const withoutLines = (carts: readonly CartModel[], cartIds: readonly number[]) =>
  keepLines(carts, ({ cartId }) => !cartIds.includes(cartId));

const keepLines = (carts: readonly CartModel[], isKept: (line: Product) => boolean) =>
  carts.map((store) => store.copyWith({ products: store.products.filter(isKept) }));
