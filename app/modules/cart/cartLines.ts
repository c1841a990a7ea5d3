import type { CartModel, Product } from "./cart.model";

/** Whether a line can still be bought. Where the stock is unknown, the server has the last word. */
export const isProcessable = ({ stock }: Product) => stock === null || stock >= 1;

export const unprocessableIn = (carts: readonly CartModel[]): readonly Product[] =>
  carts.flatMap(({ products }) => products.filter((line) => !isProcessable(line)));

/** Every line of the store is chosen. */
export const isStoreSelected = ({ products }: CartModel) => products.every(({ selected }) => selected === 1);
