import { anyText, int, json, list, money, type RecordOf, record, text } from "@/core/record";

/** A step that a withdrawal has taken, the newest first. */
const WithdrawStep = record("WithdrawStep", { title: text({ or: "" }), desc: text({ or: "" }), date: text() });

/** Money that came into the wallet or left it: the marketplace names every movement after the withdrawals. */
export const UserWithdrawModel = record("UserWithdrawModel", {
  id: int(),
  userId: int(),
  /** Of the withdrawal, whose details can be asked for. */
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

/** The tabs of the history, by what the server calls them. */
export type BalanceHistoryFilter = "all" | "sale" | "refund" | "event";

const earned = ["price_reduction", "cancel", "full_refund", "success"];
const received = [...earned, "balance_refund"];

/** How a movement is shown. */
export function movementOf({ type, status, debit, credit }: UserWithdrawModel) {
  return {
    amount: debit || credit,
    isIncome: received.includes(type ?? ""),
    isDone: earned.includes(type ?? "") || status === "completed",
  };
}

/** A movement that may have been paid out since. The withdrawal's own record may have other words for its status. */
export const withNews = (movement: UserWithdrawModel, withdrawal: UserWithdrawModel | undefined): UserWithdrawModel =>
  withdrawal?.status === "completed" ? movement.copyWith({ status: "completed" }) : movement;

/** Only what goes to a bank account has a page of its own. */
export const withdrawalIdOf = ({ type, balanceableId }: UserWithdrawModel): number | null =>
  [...earned, "payment_balance"].includes(type ?? "") ? null : balanceableId;
