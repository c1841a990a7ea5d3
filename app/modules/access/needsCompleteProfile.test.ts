/*
 * Checks the rule as a table: only a social login whose `isFillPassPin` isn't 1 has to complete
 * the profile.
 */
import { expect, test } from "vitest";
import { UserModel } from "@/modules/profile/profile.model";
import { needsCompleteProfile } from "./needsCompleteProfile";

// Each row holds the title, the user and the expected result. The row without `isFillPassPin`
// guards the comparison with 1: a test for 0 alone could let an unknown state pass.
test.each([
  ["a guest doesn't have to complete the profile", null, false],
  [
    "a member who joined by e-mail doesn't have to complete the profile",
    UserModel({ isSocialLogin: 0, isFillPassPin: 0 }),
    false,
  ],
  [
    "a member who joined with Google or Apple has to complete the profile if its state is unknown",
    UserModel({ isSocialLogin: 1 }),
    true,
  ],
  [
    "a member who joined with Google or Apple has to complete an incomplete profile",
    UserModel({ isSocialLogin: 1, isFillPassPin: 0 }),
    true,
  ],
  [
    "a member who has completed the profile doesn't have to do it again",
    UserModel({ isSocialLogin: 1, isFillPassPin: 1 }),
    false,
  ],
])("%s", (_, user, expected) => {
  expect(needsCompleteProfile(user)).toBe(expected);
});
