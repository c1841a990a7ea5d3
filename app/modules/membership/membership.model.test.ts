/*
 * Checks that a member's level marks one tier as current, those before it as passed and those
 * after it as locked.
 */
import { expect, test } from "vitest";
import { UserModel } from "@/modules/profile/profile.model";
import { standingOf, tierIndexFromLevel, tiers } from "./membership.model";

// Names are compared exactly, so "gold" in lower case is unknown and counts as Silver, the lowest
// tier.
test.each([
  ["Silver", ["current", "locked", "locked", "locked"]],
  ["Diamond", ["passed", "passed", "current", "locked"]],
  ["Priority X", ["passed", "passed", "passed", "current"]],
  ["gold", ["current", "locked", "locked", "locked"]],
])("for a member with the level %s, the tiers are %j", (level, standings) => {
  expect(tiers.map((_, tier) => standingOf(tier, UserModel({ level })))).toEqual(standings);
  expect(tierIndexFromLevel(level)).toBe(standings.indexOf("current"));
});
