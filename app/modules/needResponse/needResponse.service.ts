import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list } from "@/core/record";
import { NeedResponseModel } from "./needResponse.model";

/** What waits for the member, of every kind. */
export async function getNeedResponses(signal: AbortSignal): Promise<readonly NeedResponseModel[]> {
  const answer = await apiGet("/feed/need_response/get", {
    query: { status: "all" },
    headers: authorizedHeaders,
    signal,
  });
  return answer.data(list(NeedResponseModel, { required: true }));
}
