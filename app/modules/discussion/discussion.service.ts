import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { DiscussionModel } from "./discussion.model";

export async function fetchDiscussions(productId: number, signal: AbortSignal) {
  const answer = await apiGet(`/feed/discuss/${productId}`, { headers: authorizedHeaders, signal });
  return answer.data(list(DiscussionModel, { required: true }));
}
