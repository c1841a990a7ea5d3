import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { NeedResponseModel } from "./needResponse.model";

/** What waits for the member, of every kind or of one. */
export async function getNeedResponses(signal: AbortSignal, status = "all"): Promise<readonly NeedResponseModel[]> {
  const answer = await apiGet("/feed/need_response/get", {
    query: { status },
    headers: authorizedHeaders,
    signal,
  });
  return answer.data(list(NeedResponseModel, { required: true }));
}
