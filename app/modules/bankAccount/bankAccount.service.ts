import { apiDelete, apiGet, apiPost, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { BaseListModel } from "@/core/paging";
import { list } from "@/core/record";
import { BankAccountModel, BankModel } from "./bankAccount.model";

export async function fetchBankAccounts(signal?: AbortSignal): Promise<readonly BankAccountModel[]> {
  const answer = await apiGet("/profile/bank", { headers: authorizedHeaders, signal });
  return answer.data(list(BankAccountModel, { required: true }));
}

/** The banks that the marketplace transfers to. */
export async function fetchBanks(signal: AbortSignal): Promise<readonly BankModel[]> {
  const answer = await apiGet("/ref_bank", { headers: authorizedHeaders, query: { paginate: 120 }, signal });
  return answer.data(BaseListModel(BankModel)).data;
}

/** Promises the server's confirmation. */
export async function postBankAccount(account: BankAccountModel): Promise<string> {
  const before = new Set((await fetchBankAccounts()).map(({ id }) => id));
  const fields = {
    account_bank_code: account.accountBankCode ?? "",
    account_bank_name: account.accountBankName ?? "",
    account_number: account.accountNumber ?? "",
    account_name: account.accountName ?? "",
  };
  const request = apiPost("/profile/bank", { headers: authorizedHeaders, handleError: true, asSnackBar: true, fields });
  return orFindOut(
    request.then((answer) => answer.confirm()),
    async () => {
      const isNew = ({ id, accountNumber }: BankAccountModel) =>
        !before.has(id) && accountNumber === account.accountNumber;
      return (await fetchBankAccounts()).some(isNew) ? "Rekening berhasil ditambahkan." : undefined;
    },
  );
}

export async function deleteBankAccount(accountId: number): Promise<void> {
  const request = apiDelete(`/profile/bank/${accountId}`, { headers: authorizedHeaders });
  await orFindOut(
    request.then((answer) => answer.confirmUnlessRefused()),
    async () => ((await fetchBankAccounts()).some(({ id }) => id === accountId) ? undefined : ""),
    { isDoneOnce: true },
  );
}
