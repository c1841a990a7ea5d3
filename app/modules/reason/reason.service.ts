import { apiGet } from "@/core/api";
import { list } from "@/core/record";
import { ReasonDeletionModel } from "./reason.model";

/** The kind of cancellation: of a purchase, of a buyer's order, or of the staff's offer for a product. */
export type DeclineReasonType = "order-cancel" | "transaction-seller" | "consign-cancel";

export async function getDeclineReasons(type: DeclineReasonType, signal: AbortSignal) {
  const response = await apiGet("/ref_reason_decline", { query: { type }, signal });
  return response.data(list(ReasonDeletionModel, { required: true }));
}
