/*
 * Writes the public profile that store and account records build on; exactly 7,000 points still
 * rank as "Top 100", since both limits are exclusive.
 */
import type { User } from "../world/users";

/** A member as other members see them. */
export function publicUserJson(user: User) {
  return {
    id: user.id,
    name: user.name,
    profile_picture_path: user.picture ?? null,
    verification_identity_status: user.identity,
    level: user.level,
    point: user.points,
    rate: user.rating,
    total_rate: user.ratings,
    rank_wording: user.points > 7_000 ? "Top 10" : user.points > 3_000 ? "Top 100" : "Unranked",
  };
}
