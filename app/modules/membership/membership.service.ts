import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { BaseListModel } from "@/core/paging";
import { HistoryPointModel } from "./membership.model";

const HistoryPage = BaseListModel(HistoryPointModel);

/** Loads the latest entries in the history of points: only the first page, with the newest entry first. */
export async function getHistoryMembership(signal: AbortSignal): Promise<readonly HistoryPointModel[]> {
  return (await apiGet("/profile/membership/history", { headers: authorizedHeaders, signal })).data(HistoryPage).data;
}
