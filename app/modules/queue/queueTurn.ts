import { type TurnStatus, turnStatusOf } from "@/modules/bidding/paymentTurn";
import type { QueueModel } from "./queue.model";

/**
 * The rank of the bidder whose turn to pay comes right before this bidder's. Nobody pays before the highest bidder, but
 * the marketplace wants the app to show 2 there.
 */
export const rankAhead = ({ rank }: QueueModel) => (rank === 1 || rank === 3 ? 2 : 1);

/** The chip and the notice of a product in the queue. */
export function turnOf(entry: QueueModel) {
  const status = turnStatusOf(entry);
  // the marketplace wants "Expired" here even for a bought product, whose own page shows a success
  const isOver = status === "bought" || status === "missed" || status === "sold";
  return { chip: isOver ? "Expired" : "Menunggu Antrian", notice: noticeOf(status, entry.rank) };
}

/** When it is the member's turn to pay, the highest bidder gets the notice `won`, and other bidders get `next`. */
function noticeOf(status: TurnStatus | null, rank: number | null) {
  if (status === "toPay") return rank === 1 ? "won" : "next";
  if (status === "sold") return rank === 1 ? null : "sold";
  return status === "waiting" || status === "missed" ? status : null;
}
