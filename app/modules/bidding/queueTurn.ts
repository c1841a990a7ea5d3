import { parseDateTime } from "@/core/clock";
import type { QueueModel } from "./queue.model";

/** When the present turn to pay ends, or the wait for it. */
export function turnEndOf({ expDate }: Pick<QueueModel, "expDate">): Date | null {
  try {
    return parseDateTime(expDate ?? "");
  } catch {
    return null;
  }
}

/** Who pays before a waiting bidder. */
export const rankAhead = ({ rank }: QueueModel) => (rank === 1 || rank === 3 ? 2 : 1);

/** What an entry tells beside its product, by how far the payment has come. */
export function turnOf({ paymentStatus, rank }: QueueModel) {
  const isOver = paymentStatus !== null && paymentStatus >= 4 && paymentStatus <= 6;
  return {
    chip: isOver ? "Expired" : "Menunggu Antrian",
    notice: noticeOf(paymentStatus, rank),
  };
}

/** `won` for the highest bidder, `next` for whoever follows one that has not paid. */
function noticeOf(status: number | null, rank: number | null) {
  if (status === 2) return rank === 1 ? "won" : "next";
  if (status === 1) return "waiting";
  if (status === 5) return "missed";
  return status === 6 && rank !== 1 ? "sold" : null;
}
