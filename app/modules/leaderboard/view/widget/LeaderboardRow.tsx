/*
 * Draws one line of the ranking: rank, avatar, name and full rupiah total. It serves both the rows
 * of the list and the member's own place at the bottom of the page.
 */
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";

interface LeaderboardRowProps {
  /**
   * The list passes a number worked out from the position, the member's own place a ready-made
   * label.
   */
  rank: string | number;
  name: string | null | undefined;
  picture: string | null | undefined;
  total: number | null;
  isOwn?: boolean;
}

export const LeaderboardRow = ({ rank, name, picture, total, isOwn = false }: LeaderboardRowProps) => (
  <div
    className={`flex items-center gap-12 px-16 py-10 text-12 leading-135 ${isOwn ? "bg-brand/[0.03] text-brand" : "bg-white"}`}
  >
    <span className="w-40 shrink-0 text-center font-semibold">{rank}</span>
    <NetworkAvatar url={picture} size={44} />
    <span className="line-clamp-2 min-w-0 flex-1 break-words font-medium">{name ?? "-"}</span>
    <span className={`shrink-0 ${isOwn ? "" : "text-grey"}`}>{formatRupiah(total)}</span>
  </div>
);
