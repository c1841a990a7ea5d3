import { bool, int, list, type RecordOf, record, text } from "@/core/record";

/** Something that has happened to the member. */
export const UserActivityModel = record("UserActivityModel", {
  id: int(),
  userId: int(),
  notifyById: int(),
  /** What it is about: for a discussion, the product. */
  activityableId: int(),
  type: text(),
  message: text(),
  isRead: bool(),
  createdAt: text(),
  updatedAt: text(),
  profilePicturePath: text(),
  secondProfilePicturePath: text(),
  isBuyer: bool(),
  name: text(),
  thumbnail: text(),
});
export type UserActivityModel = RecordOf<typeof UserActivityModel>;

/** The latest ones. */
export const ActivityModel = record("ActivityModel", {
  current: list(UserActivityModel, { or: [] }),
  last7days: list(UserActivityModel, { or: [], key: "older" }),
});
export type ActivityModel = RecordOf<typeof ActivityModel>;

export const ActivityModelOlder = record("ActivityModelOlder", {
  older: list(UserActivityModel, { or: [], key: "data" }),
});
export type ActivityModelOlder = RecordOf<typeof ActivityModelOlder>;
