import { anyText, int, list, model, money, type RecordOf, record, text } from "@/core/record";
import { UserModel } from "@/modules/profile/profile.model";

/** The signed-in member's own place in the ranking. */
export const LeaderboardSubdataModel = record("LeaderboardSubdataModel", {
  wording: text({ or: "" }),
  rankingLabel: anyText({ or: "" }),
  userName: text({ or: "" }),
  userProfilePicturePath: text(),
  userTotalPoints: money(),
});
export type LeaderboardSubdataModel = RecordOf<typeof LeaderboardSubdataModel>;

export const LeaderboardDataModel = record("LeaderboardDataModel", {
  userId: int(),
  /** The total of the user's purchases and sales, in rupiah. */
  totalPoints: money(),
  /** 1 for the signed-in member. */
  isLeaderboard: int({ or: 0 }),
  user: model(UserModel),
});
export type LeaderboardDataModel = RecordOf<typeof LeaderboardDataModel>;

export const LeaderboardModel = record("LeaderboardModel", {
  subdata: model(LeaderboardSubdataModel),
  /** In the order of the ranking. */
  data: list(LeaderboardDataModel, { or: [] }),
});
export type LeaderboardModel = RecordOf<typeof LeaderboardModel>;
