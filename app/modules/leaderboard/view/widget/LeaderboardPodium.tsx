/*
 * Draws up to three entries side by side, each with a label, a framed avatar, a name and a
 * shortened total. An entry's index in `best` selects its look from `places`, so the caller must
 * pass the entries best first. Fewer than three entries simply leave places out.
 */
import { formatShortNumber } from "@/ui/format/numbers";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import type { LeaderboardDataModel } from "../../leaderboard.model";

/**
 * Indexed by rank from 0. The `order-*` classes change only the visual order: entries 0, 1 and 2
 * appear as second, first, third, while the markup keeps the ranking order.
 */
const places = [
  { label: "1ST", size: 84, frame: "border-amber", place: "order-2 mb-24" },
  { label: "2ND", size: 72, frame: "border-[#c7ced8]", place: "order-1" },
  { label: "3RD", size: 64, frame: "border-[#c98850]", place: "order-3" },
];

/** The first three places. The winner stands in the middle, while screen readers read the places in order. */
export const LeaderboardPodium = ({ best }: { best: readonly LeaderboardDataModel[] }) => (
  <ol className="flex items-end justify-center gap-8 px-16">
    {best.map((entry, rank) => (
      <LeaderboardPodiumItem key={rank} rank={rank} entry={entry} />
    ))}
  </ol>
);

function LeaderboardPodiumItem({ rank, entry: { user, totalPoints } }: { rank: number; entry: LeaderboardDataModel }) {
  // A rank beyond 2 would take the look of the third place instead of failing.
  const { label, size, frame, place } = places[rank] ?? places[2]!;
  return (
    <li className={`flex min-w-0 flex-1 flex-col items-center gap-6 text-center ${place}`}>
      <span className="font-semibold text-11 text-white/70">{label}</span>
      <span className={`rounded-full border-4 ${frame}`}>
        <NetworkAvatar url={user?.profilePicturePath} size={size} />
      </span>
      <span className="line-clamp-2 max-w-full break-words font-semibold text-12 text-white leading-135">
        {user?.name ?? "-"}
      </span>
      <span className="font-medium text-11 text-white/70">
        {totalPoints === null ? "-" : `Rp${formatShortNumber(totalPoints).toUpperCase()}`}
      </span>
    </li>
  );
}
