import { expect, test } from "vitest";
import { UserModel } from "@/modules/profile/profile.model";
import { needsCompleteProfile } from "./needsCompleteProfile";

test.each([
  ["a guest", null, false],
  ["a member by e-mail", UserModel({ isSocialLogin: 0, isFillPassPin: 0 }), false],
  ["a newcomer from Google", UserModel({ isSocialLogin: 1 }), true],
  ["a newcomer from Apple", UserModel({ isSocialLogin: 1, isFillPassPin: 0 }), true],
  ["one who has completed it", UserModel({ isSocialLogin: 1, isFillPassPin: 1 }), false],
])("knows whether %s has to complete the profile (case %#)", (_, user, expected) => {
  expect(needsCompleteProfile(user)).toBe(expected);
});
