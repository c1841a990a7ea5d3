/*
 * Fetches the ranking with one GET request and reads its data as a `LeaderboardModel`.
 */
import { apiGet } from "@/core/api";
import { LeaderboardModel } from "./leaderboard.model";

export async function getLeaderboard(signal: AbortSignal): Promise<LeaderboardModel> {
  return (await apiGet("/feed/leaderboard", { signal })).data(LeaderboardModel);
}
