import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { LeaderboardModel } from "./leaderboard.model";

export async function getLeaderboard(signal: AbortSignal): Promise<LeaderboardModel> {
  return (await apiGet("/feed/leaderboard", { headers: authorizedHeaders, signal })).data(LeaderboardModel);
}
