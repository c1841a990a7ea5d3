import { bool, int, list, type RecordOf, record, text } from "@/core/record";

/** Something that has happened to the member, such as a reply in a discussion. */
export const UserActivityModel = record("UserActivityModel", {
  id: int(),
  userId: int(),
  notifyById: int(),
  /** The id of the thing that the activity is about: for a discussion, the id of the product. */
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

/** The activities of the two latest periods. */
export const ActivityModel = record("ActivityModel", {
  current: list(UserActivityModel, { or: [] }),
  last7days: list(UserActivityModel, { or: [], key: "older" }),
});
export type ActivityModel = RecordOf<typeof ActivityModel>;

export const ActivityModelOlder = record("ActivityModelOlder", {
  older: list(UserActivityModel, { or: [], key: "data" }),
});
export type ActivityModelOlder = RecordOf<typeof ActivityModelOlder>;
