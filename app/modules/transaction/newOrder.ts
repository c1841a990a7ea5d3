import { type ApiResponse, UnknownOutcomeError } from "@/core/api";
import { TransactionModel } from "./transaction.model";

/**
 * Returns the order that a checkout has created. A refusal throws an error with the server's message. If the response
 * contains no readable order, the order may exist all the same, so the outcome is unknown.
 */
export function newOrderIn(response: ApiResponse): TransactionModel {
  const order = response.data();
  try {
    return TransactionModel.fromJson(order);
  } catch (cause) {
    throw new UnknownOutcomeError("No readable order in the response", { cause });
  }
}
