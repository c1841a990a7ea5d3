/*
 * Checks that isSeller accepts a store if either flag is 1, and rejects one with neither as well
 * as a missing store.
 */
import { expect, test } from "vitest";
import { UserModel } from "@/modules/profile/profile.model";
import { isSeller } from "./ownStore";

test.each([
  [{ is_verified: 1, status: 0 }, "is", true],
  [{ is_verified: 0, status: 1 }, "is", true],
  [{ is_verified: 0, status: 0 }, "isn't", false],
  [null, "isn't", false],
])("a member with the store %j %s a seller", (store, _, isOne) =>
  expect(isSeller(UserModel.fromJson({ id: 1, store }))).toBe(isOne),
);
