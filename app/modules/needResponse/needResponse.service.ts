import { apiGet, ownList } from "@/core/api";
import { NeedResponseModel } from "./needResponse.model";

/** Loads the open tasks of the member, of every kind. */
export async function getNeedResponses(signal: AbortSignal): Promise<readonly NeedResponseModel[]> {
  const options = { query: { status: "all" }, signal };
  return ownList(apiGet("/feed/need_response/get", options), NeedResponseModel);
}
