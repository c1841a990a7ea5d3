import type { ApiResponse } from "@/core/api";
import { createdIn } from "@/core/created";
import { TransactionModel } from "./transaction.model";

/** Returns the order that a checkout has created. */
export const newOrderIn = (response: ApiResponse): TransactionModel => createdIn(response, TransactionModel);
