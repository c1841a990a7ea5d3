import { apiGet } from "@/core/api";
import { list } from "@/core/record";
import { ReasonDeletionModel } from "./reason.model";

/** Who calls off what: a buyer his order, a seller somebody's order, or a member his own listing. */
export type DeclineReasonType = "order-cancel" | "transaction-seller" | "consign-cancel";

export async function getDeclineReasons(type: DeclineReasonType, signal: AbortSignal) {
  const answer = await apiGet("/ref_reason_decline", { query: { type }, signal });
  return answer.data(list(ReasonDeletionModel, { required: true }));
}
