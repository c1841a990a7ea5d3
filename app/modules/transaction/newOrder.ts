import { type ApiResponse, UnknownOutcomeError } from "@/core/api";
import { TransactionModel } from "./transaction.model";

/**
 * The order that a checkout has made. A refusal fails with the server's words. Whoever gets anything else than an order
 * may still have ordered, and must not be told that he has not.
 */
export function newOrderIn(answer: ApiResponse): TransactionModel {
  const order = answer.data();
  try {
    return TransactionModel.fromJson(order);
  } catch {
    throw new UnknownOutcomeError();
  }
}
