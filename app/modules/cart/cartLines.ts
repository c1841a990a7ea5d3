import { quantityRange } from "../checkout/quantityRange";
import type { CartModel, Product } from "./cart.model";

/** Whether a line can still be bought. Where the stock is unknown, the server has the last word. */
const isProcessable = ({ stock }: Product) => stock === null || stock >= 1;

/** The stores with what can be bought there. */
export const processableIn = (carts: readonly CartModel[]): readonly CartModel[] =>
  keepLines(carts, isProcessable).filter(({ products }) => products.length);

export const unprocessableIn = (carts: readonly CartModel[]): readonly Product[] =>
  carts.flatMap(({ products }) => products.filter((line) => !isProcessable(line)));

/** All that can be bought there is chosen. */
export const isStoreSelected = ({ products }: CartModel) =>
  products.filter(isProcessable).every(({ selected }) => selected === 1);

/** Of a line without a quantity there is one piece. */
export const piecesOf = ({ qty }: Product) => qty || 1;

/** The next smaller quantity that can be had; null where the line can only be removed. */
export function fewerOf(line: Product): number | null {
  const { min, max } = quantityRange(line.minimumBuy, line.stock);
  const fewer = Math.min(piecesOf(line) - 1, max);
  return fewer < min ? null : fewer;
}

/** What is about to be bought. */
export const chosenIn = (carts: readonly CartModel[]) =>
  keepLines(carts, (line) => isProcessable(line) && line.selected === 1);

export const linesIn = (carts: readonly CartModel[]) => carts.flatMap(({ products }) => products);

/** What a change of is told to the buyer. */
export const goodsIn = (carts: readonly CartModel[]) =>
  linesIn(carts).map(({ cartId: id, name, price, qty }) => ({ id, name, price, qty }));

/** What the buyer has changed of his lines, by their numbers. */
export type LineChanges = ReadonlyMap<number, Partial<Pick<Product, "qty" | "selected">>>;

/** The cart with these changes. A store without any stays the same. */
export const withChanges = (carts: readonly CartModel[], changes: ReadonlyMap<number, Partial<Product>>) =>
  carts.map((store) => {
    if (!store.products.some(({ cartId }) => changes.has(cartId))) return store;
    return store.copyWith({ products: store.products.map((line) => line.copyWith(changes.get(line.cartId) ?? {})) });
  });

export const withoutLines = (carts: readonly CartModel[], cartIds: readonly number[]) =>
  keepLines(carts, ({ cartId }) => !cartIds.includes(cartId));

const keepLines = (carts: readonly CartModel[], isKept: (line: Product) => boolean) =>
  carts.map((store) => store.copyWith({ products: store.products.filter(isKept) }));
