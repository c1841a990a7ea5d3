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

/** How far one of those who may pay has come. */
export type TurnStatus = "waiting" | "toPay" | "ordered" | "bought" | "missed" | "sold";

/** What this version doesn't know is none. */
export const turnStatusOf = ({ paymentStatus }: Pick<QueueModel, "paymentStatus">): TurnStatus | null =>
  statuses[paymentStatus ?? 0] ?? null;

/** By the server's codes. */
const statuses: Readonly<Record<number, TurnStatus>> = {
  1: "waiting",
  2: "toPay",
  3: "ordered",
  4: "bought",
  5: "missed",
  6: "sold",
};

/** Who pays before a waiting bidder. */
export const rankAhead = ({ rank }: QueueModel) => (rank === 1 || rank === 3 ? 2 : 1);

/** What an entry tells beside its product, by how far the payment has come. */
export function turnOf(entry: QueueModel) {
  const status = turnStatusOf(entry);
  // what is bought is expired here, and a success on its product's page: the marketplace wants it so
  const isOver = status === "bought" || status === "missed" || status === "sold";
  return { chip: isOver ? "Expired" : "Menunggu Antrian", notice: noticeOf(status, entry.rank) };
}

/** `won` for the highest bidder, `next` for whoever follows one that has not paid. */
function noticeOf(status: TurnStatus | null, rank: number | null) {
  if (status === "toPay") return rank === 1 ? "won" : "next";
  if (status === "sold") return rank === 1 ? null : "sold";
  return status === "waiting" || status === "missed" ? status : null;
}
