import { parseDateTime } from "@/core/clock";

/**
 * Returns when the member's turn to pay ends or, while they are waiting for it, when it begins. Returns null if the
 * date can't be read.
 */
export function turnChangesAt({ expDate }: { readonly expDate: string | null }): Date | null {
  try {
    return parseDateTime(expDate ?? "");
  } catch {
    return null;
  }
}

/** The state of a bidder's turn to pay. */
export type TurnStatus = "waiting" | "toPay" | "ordered" | "bought" | "missed" | "sold";

/** Translates the server's code; null if there is no code, or if this version of the app doesn't know it. */
export const turnStatusOf = ({ paymentStatus }: { readonly paymentStatus: number | null }): TurnStatus | null =>
  statuses[paymentStatus ?? 0] ?? null;

/** The meaning of the server's codes. */
const statuses: Readonly<Record<number, TurnStatus>> = {
  1: "waiting",
  2: "toPay",
  3: "ordered",
  4: "bought",
  5: "missed",
  6: "sold",
};
