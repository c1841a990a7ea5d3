import { apiGet } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { ReasonDeletionModel } from "./reason.model";

/**
 * What the reason is for: a buyer cancels an order, a seller cancels or rejects an order, or a seller declines the
 * staff's offer for a product.
 */
export type DeclineReasonType = "order-cancel" | "transaction-seller" | "consign-cancel";

export async function getDeclineReasons(type: DeclineReasonType, signal: AbortSignal) {
  const response = await apiGet("/ref_reason_decline", { headers: publicHeaders, query: { type }, signal });
  return response.data(list(ReasonDeletionModel, { required: true }));
}
