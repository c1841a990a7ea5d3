import { isJsonObject } from "@/core/record";
import type { TransactionModel } from "@/modules/transaction/transaction.model";

/** The rating of the other side of an order: the stars, and the number of ratings. */
export function ratingIn({ rating }: TransactionModel): { rate: number; total: number } {
  const { rate, total } = isJsonObject(rating) ? rating : {};
  return { rate: Number(rate) || 0, total: Number(total) || 0 };
}
