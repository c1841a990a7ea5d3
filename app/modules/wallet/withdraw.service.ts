import { ApiError, apiGet, apiPost, UnknownOutcomeError } from "@/core/api";
import { BaseListModel, type ListPage, pageReader } from "@/core/paging";
import { settings } from "@/core/settings";
import type { PinProof } from "@/modules/access/pinProof";
import { type BalanceHistoryFilter, UserWithdrawModel } from "./withdraw.model";

const historyPageOf = pageReader(BaseListModel(UserWithdrawModel));

export async function getWithdrawHistories(
  page: number,
  filter: BalanceHistoryFilter,
  signal: AbortSignal,
): Promise<ListPage<UserWithdrawModel>> {
  const query = { page, paginate: 25, filter };
  return historyPageOf(await apiGet("/profile/balance/history", { query, signal }), page);
}

export async function getDetailWithdrawHistories(id: number, signal: AbortSignal): Promise<UserWithdrawModel> {
  return (await apiGet(`/profile/withdraw/detail/${id}`, { signal })).data(UserWithdrawModel);
}

/**
 * Pays out the whole balance to one of the member's bank accounts. Returns whether the server has accepted the PIN or
 * the biometric proof.
 */
export async function requestWithdraw(accountId: number, proof: PinProof): Promise<boolean> {
  const fields = { ...proof, type: settings.environment, account_id: String(accountId) };
  const options = { handleError: true, asSnackBar: true, fields };
  const response = await apiPost("/profile/withdraw/process", options);
  const { success } = response.envelope;
  // if the response doesn't contain the result, the money may have been paid out
  if (typeof success !== "boolean") throw new UnknownOutcomeError();
  // a refusal without a message counts as a wrong PIN
  if (!success && response.message) throw new ApiError(response);
  return success;
}
