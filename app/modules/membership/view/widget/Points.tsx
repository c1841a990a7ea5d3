/*
 * Holds the shared pieces for showing points: the text with its unit, the way to the history, the
 * card with the balance and the badge for a single change. The tier card uses the same text and
 * the same link, so both places stay alike.
 */
import OpenIcon from "icon:caret-right";
import { pushNamedRoute } from "@/core/navigator";
import type { UserModel } from "@/modules/profile/profile.model";
import { formatThousands } from "@/ui/format/numbers";

export const pointsText = (points: number) => `${formatThousands(points)} pts`;
export const openPointsHistory = () => void pushNamedRoute("history-membership");

/**
 * Keyed by the user's level, which is plain text here. A level without an entry gets the Silver
 * gradient.
 */
const grounds: Readonly<Record<string, string>> = {
  Silver: "from-[#272727] to-[#686868]",
  Gold: "from-[#6c521e] to-[#c29235]",
  Diamond: "from-[#1768aa] to-[#2b9efb]",
  "Priority X": "from-[#00359b] to-[#e8486d]",
};

/** "My Points", which opens the history of points. */
export const MyPointsCard = ({ user: { level, point } }: { user: UserModel }) => (
  <button
    type="button"
    onClick={openPointsHistory}
    className={`flex items-center justify-between rounded-8 bg-gradient-to-r p-16 text-left text-white ${grounds[level] ?? grounds.Silver}`}
  >
    <span className="flex flex-col gap-4">
      <span className="text-12 text-white/70">My Points</span>
      <span className="font-semibold text-16">{pointsText(point)}</span>
    </span>
    <OpenIcon className="size-20" />
  </button>
);

/** Shows won points in green, and lost points in red. */
export function PointsBadge({ points }: { points: number }) {
  // Zero counts as won, so it appears in green with a plus. For a loss no sign is added in front
  // of the formatted number.
  const isLoss = points < 0;
  return (
    <span
      className={`shrink-0 rounded-4 px-8 py-2 font-medium ${isLoss ? "bg-[#fde0e4] text-danger" : "bg-[#e0f5f3] text-success-dark"}`}
    >
      {isLoss ? "" : "+"}
      {pointsText(points)}
    </span>
  );
}
