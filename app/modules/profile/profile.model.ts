/*
 * Describes the user record that the profile request is read into, with the account's status and
 * the address book nested in it. A field declared with `or` names its own fallback, such as
 * "Silver" for the level; code that reads the others has to expect null. The verification status
 * isn't a field but is derived from a number in the record.
 */
import { anyText, int, json, list, model, money, type RecordOf, real, record, text } from "@/core/record";
import { AddressModel } from "./address.model";

/** Warnings and locks of an account. */
export const AccountStatus = record("AccountStatus", {
  status: text(),
  cancelOrderCount: int(),
  cancelOrderLimit: int(),
  cancelOrderUntil: text(),
  cancelOrderWording: text(),
  negoCount: int(),
  negoCountLimit: int(),
  negoCountWording: text(),
  ducktapeCount: int(),
  ducktapeCountLimit: int(),
  ducktapeUntil: text(),
  ducktapeWording: text(),
  bidAndRunCount: int(),
  bidAndRunLimit: int(),
  bidAndRunWording: text(),
});
/**
 * The type shares its name with the value above. TypeScript keeps types and values apart, so one
 * import of the name brings both.
 */
export type AccountStatus = RecordOf<typeof AccountStatus>;

/** A user: the signed-in member, or any user that another record mentions. */
export const UserModel = record("UserModel", {
  id: int(),
  name: text(),
  email: text(),
  emailVerifiedAt: text(),
  emailVerificationExpired: text(),
  profilePicturePath: text(),
  phone: anyText(),
  phoneVerifiedAt: text(),
  balance: money(),
  dob: text(),
  pob: text(),
  status: int(),
  gender: int(),
  blockedCount: int(),
  bidAndRunCount: int(),
  verificationIdentityStatus: int(),
  verificationIdentityCount: int(),
  isSocialLogin: int(),
  /** 1 once password and PIN are set. */
  isFillPassPin: int(),
  lastChangePhone: json(),
  phoneVerificationCode: json(),
  phoneVerificationExpired: json(),
  isFreezeWd: int(),
  isPostNotification: int(),
  isPostNotificationCurated: int(),
  isPostNotificationSnatch: int(),
  isPostNotificationAuction: int(),
  isPostNotificationDisscusion: int({ or: 1 }),
  isPostNotificationOrderPlaced: int({ or: 1 }),
  isPostNotificationOrderArrived: int({ or: 1 }),
  isPostNotificationOrderCompleted: int({ or: 1 }),
  ducktapeCount: int(),
  ducktapeExpiredAt: text(),
  backgroundPath: text(),
  appleUniqueId: json(),
  refCode: json(),
  isSpam: int(),
  createdAt: text(),
  updatedAt: text(),
  deletedAt: json(),
  store: json(),
  accountStatus: model(AccountStatus),
  point: int({ or: 0 }),
  reasonDeclineIdentity: text(),
  level: text({ or: "Silver" }),
  membershipProgress: real(),
  membershipData: json(),
  addressable: list(AddressModel, { or: [] }),
  rate: real({ or: 0 }),
  totalRate: int({ or: 0 }),
  rankWording: text({ or: "Unranked" }),
  isVlStore: int(),
});
export type UserModel = RecordOf<typeof UserModel>;

/**
 * "UNVERIFIED" is also the answer for numbers without a meaning here, so it doesn't prove that the
 * server sent a particular one.
 */
export type UserVerificationStatus = "UNVERIFIED" | "VERIFIED" | "WAITING_VERIFICATION" | "REJECTED";

/**
 * Turns the stored number into a name. With 2 the result is "WAITING_VERIFICATION"; null becomes
 * 0, which has no entry, and so ends as "UNVERIFIED", just as 7 would.
 */
export function verificationOf(user: UserModel): UserVerificationStatus {
  const byNumber: Record<number, UserVerificationStatus> = { 1: "VERIFIED", 2: "WAITING_VERIFICATION", 3: "REJECTED" };
  // Both fallbacks are needed: the first because the number may be null, the second because a
  // lookup outside 1 to 3 yields undefined at run time.
  return byNumber[user.verificationIdentityStatus ?? 0] ?? "UNVERIFIED";
}
