import { apiGet, ownList } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { NeedResponseModel } from "./needResponse.model";

/** Loads the open tasks of the member, of every kind. */
export async function getNeedResponses(signal: AbortSignal): Promise<readonly NeedResponseModel[]> {
  const options = { query: { status: "all" }, headers: authorizedHeaders, signal };
  return ownList(apiGet("/feed/need_response/get", options), NeedResponseModel);
}
