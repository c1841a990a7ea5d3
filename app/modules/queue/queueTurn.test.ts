/*
 * Checks the chip, the notice and the rank ahead together, for combinations of payment status and
 * rank.
 */
import { expect, test } from "vitest";
import { QueueModel } from "./queue.model";
import { rankAhead, turnOf } from "./queueTurn";

// In the last row nothing is known: the turn doesn't count as over, no notice appears, and the
// rank ahead falls back to 1.
test.each([
  [1, 2, "Menunggu Antrian", "waiting", 1],
  [1, 3, "Menunggu Antrian", "waiting", 2],
  [2, 1, "Menunggu Antrian", "won", 2],
  [2, 3, "Menunggu Antrian", "next", 2],
  [3, 1, "Menunggu Antrian", null, 2],
  [4, 1, "Expired", null, 2],
  [5, 2, "Expired", "missed", 1],
  [6, 1, "Expired", null, 2],
  [6, 2, "Expired", "sold", 1],
  [null, null, "Menunggu Antrian", null, 1],
])("payment status %s at rank %s shows the chip %s and the notice %s", (paymentStatus, rank, chip, notice, ahead) => {
  const entry = QueueModel({ paymentStatus, rank });
  expect(turnOf(entry)).toEqual({ chip, notice });
  expect(rankAhead(entry)).toBe(ahead);
});
