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

/** Only a store that the marketplace has looked at opens the features of sellers. */
export const isSeller = (user: UserModel | null) => ownStoreOf(user)?.isVerified === 1;
