import { anyText, dateTime, int, isJsonObject, type RecordOf, record, text } from "@/core/record";
import type { UserModel } from "../profile/profile.model";

/** Points that came or went. */
export const HistoryPointModel = record("HistoryPointModel", {
  userId: int(),
  /** Below 0 when they were taken away. */
  point: int(),
  spend: int(),
  rate: int(),
  type: anyText(),
  title: text(),
  description: text(),
  createdAt: dateTime(),
  updatedAt: dateTime(),
});
export type HistoryPointModel = RecordOf<typeof HistoryPointModel>;

/** What the marketplace says of each tier. */
const MembershipData = record("MembershipData", {
  silverWording: text(),
  silverTerms: text(),
  goldWording: text(),
  goldTerms: text(),
  diamondWording: text(),
  diamondTerms: text(),
  priorityXWording: text(),
  priorityXTerms: text(),
});

/** The tiers by what members are called, the lowest first. */
export const tiers = [
  { name: "Silver", key: "silver" },
  { name: "Gold", key: "gold" },
  { name: "Diamond", key: "diamond" },
  { name: "Priority X", key: "priorityX" },
] as const;
export type Tier = (typeof tiers)[number];

/** The place of a member's tier; whoever has none that we know begins with the first. */
export const tierIndexFromLevel = (level: string | null | undefined) =>
  Math.max(
    0,
    tiers.findIndex(({ name }) => name === level),
  );

/** How a tier stands to a member: behind him, his own, or ahead. */
export function standingOf(tier: number, { level }: Pick<UserModel, "level">): "passed" | "current" | "locked" {
  const own = tierIndexFromLevel(level);
  if (tier === own) return "current";
  return tier < own ? "passed" : "locked";
}

export function wordsOf({ key }: Tier, { membershipData }: Pick<UserModel, "membershipData">) {
  const data = MembershipData.fromJson(isJsonObject(membershipData) ? membershipData : {});
  return { wording: data[`${key}Wording`] ?? "", terms: data[`${key}Terms`] ?? "" };
}
