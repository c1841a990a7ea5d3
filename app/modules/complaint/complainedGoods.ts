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
 * either, so their price is known only where it is the same.
 */
export function complainedGoods(order: TransactionModel): readonly ComplainedGoods[] {
  return complainedProducts(order).flatMap(({ id, qty, priceReduction }) => {
    const [line, ...variants] = (order.productOrders ?? []).filter(({ productId }) => productId === id);
    if (!line) return [];
    const amount = variants.every((variant) => variant.amount === line.amount) ? line.amount : null;
    const pieces = qty ?? 1;
    return [{ line: line.copyWith({ qty: pieces, amount }), qty: pieces, priceReduction }];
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
