import { apiGet, nullIfGone } from "@/core/api";
import { BaseListModel, pageReader } from "@/core/paging";
import { HistoryPointModel } from "./membership.model";

/** Loads the latest entries in the history of points: only the first page, with the newest entry first. */
export async function getHistoryMembership(signal: AbortSignal): Promise<readonly HistoryPointModel[]> {
  const request = apiGet("/profile/membership/history", { signal });
  return historyPageOf(await nullIfGone(request), 1).items;
}
const historyPageOf = pageReader(BaseListModel(HistoryPointModel));
