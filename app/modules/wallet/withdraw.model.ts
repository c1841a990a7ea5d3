import { anyText, int, json, list, money, type RecordOf, record, text } from "@/core/record";

/** One step of a withdrawal. The server sends the newest step first. */
const WithdrawStep = record("WithdrawStep", { title: text({ or: "" }), desc: text({ or: "" }), date: text() });

/** One movement of money into the wallet or out of it: despite the record's name, not only a withdrawal. */
export const UserWithdrawModel = record("UserWithdrawModel", {
  id: int(),
  userId: int(),
  /** The id of the withdrawal, with which its details are loaded. */
  balanceableId: int(),
  accountBankCode: text({ key: "account_bank_model" }),
  accountBankName: text(),
  accountNumber: anyText(),
  accountName: text(),
  credit: money(),
  debit: money(),
  title: text(),
  type: text(),
  admin: json(),
  status: text(),
  description: anyText(),
  xenditId: text(),
  xenditUserId: text(),
  createdAt: text(),
  updatedAt: text(),
  history: list(WithdrawStep, { or: [] }),
});
export type UserWithdrawModel = RecordOf<typeof UserWithdrawModel>;

/** The tabs of the history, with the server's names for them. */
export type BalanceHistoryFilter = "all" | "sale" | "refund" | "event";

const earned = ["price_reduction", "cancel", "full_refund", "success"];
const received = [...earned, "balance_refund"];

/** Returns the amount of a movement, its direction, and whether the movement is complete. */
export function movementOf({ type, status, debit, credit }: UserWithdrawModel) {
  return {
    amount: debit || credit,
    isIncome: received.includes(type ?? ""),
    isDone: earned.includes(type ?? "") || status === "completed",
  };
}

/**
 * Updates a movement from the list with the details of its withdrawal. Only "completed" counts, because the details may
 * use other words than the list for the remaining statuses.
 */
export const withNews = (movement: UserWithdrawModel, withdrawal: UserWithdrawModel | undefined): UserWithdrawModel =>
  withdrawal?.status === "completed" ? movement.copyWith({ status: "completed" }) : movement;

/** Returns the id for the details page. Null for movements without such a page, such as sales and payments. */
export const withdrawalIdOf = ({ type, balanceableId }: UserWithdrawModel): number | null =>
  [...earned, "payment_balance"].includes(type ?? "") ? null : balanceableId;
