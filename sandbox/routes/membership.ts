/*
 * Serves a member's point history and the public leaderboard. The leaderboard ranks users by an
 * amount that `tradedBy` derives from their points, so the ranking and the totals shown agree: 40
 * points become "500000.00".
 */
import { type Api, member, ok, page, visitor } from "../api";
import { publicUserJson } from "../records/publicUser";
import { pointHistoryOf } from "../world/points";
import { timeText } from "../world/time";
import type { User } from "../world/users";

export function membershipRoutes(api: Api) {
  api.get("/profile/membership/history", (c) =>
    ok(
      page(pointHistoryOf(member(c)), {}, ({ at, ...entry }) => ({
        ...entry,
        user_id: member(c).id,
        created_at: timeText(at),
        updated_at: timeText(at),
      })),
    ),
  );

  api.get("/feed/leaderboard", (c) => {
    const viewer = visitor(c);
    // Sorts a copy of all users, not just the top 100, so that a viewer further down still gets a
    // place.
    const ranked = [...c.var.world.users.values()].sort((one, other) => tradedBy(other) - tradedBy(one));
    // Places start at 1. Guests get 0, but it isn't sent, as `subdata` is left out for them.
    const place = viewer ? ranked.indexOf(viewer) + 1 : 0;
    return ok({
      subdata: viewer && {
        wording: place > 100 ? "Terus bertransaksi untuk masuk Top 100!" : "Kamu masuk Top 100. Pertahankan ya!",
        ranking_label: String(place),
        user_name: viewer.name,
        user_profile_picture_path: viewer.picture ?? "",
        user_total_points: tradedBy(viewer).toFixed(2),
      },
      data: ranked.slice(0, 100).map((user) => ({
        user_id: user.id,
        total_points: tradedBy(user).toFixed(2),
        is_leaderboard: Number(user === viewer),
        user: publicUserJson(user),
      })),
    });
  });
}

/** The amount in rupiah for which a member has bought and sold, estimated from the points. */
const tradedBy = ({ points }: User) => points * 12_500;
