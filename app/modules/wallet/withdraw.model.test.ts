/*
 * Checks how a wallet movement is read: its amount, direction and completion, whether it has a
 * details page, and how the details update its status.
 */
import { expect, test } from "vitest";
import { movementOf, UserWithdrawModel, withdrawalIdOf, withNews } from "./withdraw.model";

// With debit 3 and credit 5, the debit wins. A debit of 0 falls through to the missing credit,
// which gives null. "success" is complete even while its status is "pending".
test.each([
  [{ type: "success", status: "pending", credit: "50000.00" }, { amount: 50_000, isIncome: true, isDone: true }, null],
  [{ type: "balance_refund", status: "pending", credit: 1 }, { amount: 1, isIncome: true, isDone: false }, 7],
  [{ type: "payment_balance", status: "completed", debit: 1 }, { amount: 1, isIncome: false, isDone: true }, null],
  [{ type: "withdraw", status: "pending", debit: 3, credit: 5 }, { amount: 3, isIncome: false, isDone: false }, 7],
  [{ type: null, debit: 0 }, { amount: null, isIncome: false, isDone: false }, 7],
])("reads the wallet movement %j as %j", (json, shown, withdrawalId) => {
  const movement = UserWithdrawModel.fromJson({ ...json, balanceable_id: 7 });
  expect(movementOf(movement)).toEqual(shown);
  expect(withdrawalIdOf(movement)).toBe(withdrawalId);
});

// "COMPLETED" in the details changes nothing, as the comparison is exact; the first row is paid
// out because the list already says so.
test.each([
  ["completed", "COMPLETED", "is", true],
  ["pending", "completed", "is", true],
  ["pending", "PENDING", "isn't", false],
])("a withdrawal with the status %s in the list and %s in its details %s paid out", (listed, own, _, isDone) => {
  const withdrawal = withNews(UserWithdrawModel({ status: listed }), UserWithdrawModel({ status: own }));
  expect(movementOf(withdrawal).isDone).toBe(isDone);
});
