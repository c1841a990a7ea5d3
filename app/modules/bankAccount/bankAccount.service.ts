import { apiDelete, apiGet, apiPost, ownList, resolveOutcome } from "@/core/api";
import { existingItems, type IdempotentSender } from "@/core/idempotentSender";
import { BaseListModel } from "@/core/paging";
import { sessionSignal } from "@/core/session";
import { BankAccountModel, BankModel } from "./bankAccount.model";

export async function fetchBankAccounts(signal?: AbortSignal): Promise<readonly BankAccountModel[]> {
  return ownList(apiGet("/profile/bank", { signal }), BankAccountModel);
}

/** Loads the banks to which the marketplace can transfer money. */
export async function fetchBanks(signal: AbortSignal): Promise<readonly BankModel[]> {
  const response = await apiGet("/ref_bank", { query: { paginate: 120 }, signal });
  return response.data(BaseListModel(BankModel)).data;
}

/** Returns a confirmation for the member. Each form has its own `creation`, so that a retry adds no second account. */
export async function postBankAccount(account: BankAccountModel, creation: IdempotentSender<string>): Promise<string> {
  // the request goes on when the member leaves the form, and stops only when the session ends
  const session = sessionSignal();
  const before = new Set((await existingItems(fetchBankAccounts(session))).map(({ id }) => id));
  // otherwise, the account could be added for another member, who has signed in meanwhile
  session.throwIfAborted();
  const fields = {
    account_bank_code: account.accountBankCode ?? "",
    account_bank_name: account.accountBankName ?? "",
    account_number: account.accountNumber ?? "",
    account_name: account.accountName ?? "",
  };
  const isNew = ({ id, accountNumber }: BankAccountModel) => !before.has(id) && accountNumber === account.accountNumber;
  const options = { handleError: true, asSnackBar: true, fields };
  return creation.send(
    async () => (await apiPost("/profile/bank", options)).confirm(),
    async () => ((await fetchBankAccounts()).some(isNew) ? "Rekening berhasil ditambahkan." : undefined),
    fields,
  );
}

export async function deleteBankAccount(accountId: number): Promise<void> {
  const request = apiDelete(`/profile/bank/${accountId}`);
  await resolveOutcome(
    request.then((response) => response.confirmUnlessRefused()),
    async () => ((await fetchBankAccounts()).some(({ id }) => id === accountId) ? undefined : ""),
    { isDoneOnce: true },
  );
}
