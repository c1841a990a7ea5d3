import { int, isJsonObject, type RecordOf, record, text } from "@/core/record";
import type { UserModel } from "../profile/profile.model";

/** What a member's profile tells of his own store. */
export const OwnStoreModel = record("OwnStoreModel", {
  id: int(),
  isVerified: int(),
  /** 0 until it has an address. */
  status: int(),
  address: text(),
  regionCode: int(),
});
export type OwnStoreModel = RecordOf<typeof OwnStoreModel>;

export const ownStoreOf = (user: UserModel | null): OwnStoreModel | null =>
  isJsonObject(user?.store) ? OwnStoreModel.fromJson(user.store) : null;

/** Who has a store. One that sells has opened before phones were verified, and needs no more proof. */
export function isSeller(user: UserModel | null): boolean {
  const store = ownStoreOf(user);
  return store?.isVerified === 1 || store?.status === 1;
}
