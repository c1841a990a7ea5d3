import { int, isJsonObject, type RecordOf, record, text } from "@/core/record";
import type { UserModel } from "@/modules/profile/profile.model";

/** The member's own store, as contained in the profile. */
export const OwnStoreModel = record("OwnStoreModel", {
  id: int(),
  isVerified: int(),
  /** 0 until the store has an address and couriers. */
  status: int(),
  address: text(),
  regionCode: int(),
});
export type OwnStoreModel = RecordOf<typeof OwnStoreModel>;

export const ownStoreOf = (user: UserModel | null): OwnStoreModel | null =>
  isJsonObject(user?.store) ? OwnStoreModel.fromJson(user.store) : null;

/**
 * True if the member has an open store: its phone is verified, or its status is 1. The status alone is enough because
 * some stores were opened before phones were verified.
 */
export function isSeller(user: UserModel | null): boolean {
  const store = ownStoreOf(user);
  return store?.isVerified === 1 || store?.status === 1;
}
