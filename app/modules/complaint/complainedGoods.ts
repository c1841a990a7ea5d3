import { logError } from "@/core/log";
import type { Amount } from "@/core/money";
import { int, list, money, type RecordOf, record } from "@/core/record";
import type { TransactionModel } from "../transaction/transaction.model";

export interface ComplainedGoods {
  /** The order's line, with the pieces that are complained of in place of all. */
  readonly line: TransactionModel;
  readonly qty: number;
  /** Of each piece; only certified stores are told one for each product. */
  readonly priceReduction: Amount;
}

/**
 * What of an order is complained of; nothing where nobody can tell. Which of two variants of a product is meant isn't said
 * either, so their price is known only where it is the same, or where both are: then they come in the order's own order.
 */
export function complainedGoods(order: TransactionModel): readonly ComplainedGoods[] {
  const products = complainedProducts(order);
  return products.flatMap((product) => {
    const lines = (order.productOrders ?? []).filter(({ productId }) => productId === product.id);
    const alike = products.filter(({ id }) => id === product.id);
    const line = lines[alike.indexOf(product)];
    if (!line) return [];
    const isSure = alike.length === lines.length || lines.every(({ amount }) => amount === line.amount);
    const qty = product.qty ?? 1;
    const { priceReduction } = product;
    return [{ line: line.copyWith({ qty, amount: isSure ? line.amount : null }), qty, priceReduction }];
  });
}

/** As the server has them, by their products' numbers. */
export function complainedProducts({ payloaProductComplaint: sent }: TransactionModel): readonly ComplainedProduct[] {
  try {
    return Array.isArray(sent) ? (list(ComplainedProduct).read(sent, () => undefined) ?? []) : [];
  } catch (error) {
    logError("complainedProducts", error);
    return [];
  }
}
const ComplainedProduct = record("ComplainedProduct", {
  id: int({ required: true }),
  qty: int(),
  priceReduction: money(),
});
export type ComplainedProduct = RecordOf<typeof ComplainedProduct>;
