import { anyText, dateTime, int, isJsonObject, type RecordOf, record, text } from "@/core/record";
import type { UserModel } from "@/modules/profile/profile.model";

/** An entry in the history of points: points that the member has won or lost. */
export const HistoryPointModel = record("HistoryPointModel", {
  userId: int(),
  /** Below 0 for lost points. */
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

/** The marketplace's texts about each tier. */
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

/** The tiers, with the names that the server uses for members' levels. The lowest tier comes first. */
export const tiers = [
  { name: "Silver", key: "silver" },
  { name: "Gold", key: "gold" },
  { name: "Diamond", key: "diamond" },
  { name: "Priority X", key: "priorityX" },
] as const;
type Tier = (typeof tiers)[number];

/** Returns the index of the member's tier. A missing or unknown level counts as the lowest tier. */
export const tierIndexFromLevel = (level: string | null | undefined) =>
  Math.max(
    0,
    tiers.findIndex(({ name }) => name === level),
  );

/** Tells whether a tier is below the member's own tier, equal to it, or above it. */
export function standingOf(tier: number, { level }: Pick<UserModel, "level">): "passed" | "current" | "locked" {
  const own = tierIndexFromLevel(level);
  if (tier === own) return "current";
  return tier < own ? "passed" : "locked";
}

export function wordsOf({ key }: Tier, { membershipData }: Pick<UserModel, "membershipData">) {
  const data = MembershipData.fromJson(isJsonObject(membershipData) ? membershipData : {});
  return { wording: data[`${key}Wording`] ?? "", terms: data[`${key}Terms`] ?? "" };
}
