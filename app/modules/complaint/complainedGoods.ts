import { logError } from "@/core/log";
import type { Amount } from "@/core/money";
import { int, list, money, type RecordOf, record } from "@/core/record";
import type { TransactionModel } from "@/modules/transaction/transaction.model";

interface ComplainedGoods {
  /** The order's line, but with the number of pieces that the complaint is about. */
  readonly line: TransactionModel;
  readonly qty: number;
  /** For each piece. In orders from ordinary stores, the reduction in `fund` or `fundChange` counts instead. */
  readonly priceReduction: Amount;
}

/**
 * Returns the goods that a complaint is about; empty if they can't be identified. The server doesn't say which of two
 * variants of a product is meant. Their price is therefore known only if both cost the same, or if the complaint is
 * about both: then they are matched in the order of the lines.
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

/** Returns the products that the complaint is about, as the server sends them. */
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
