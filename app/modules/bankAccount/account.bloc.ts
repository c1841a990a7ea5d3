import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { changeInList } from "@/ui/lists/changeInList";
import type { BankAccountModel } from "./bankAccount.model";
import { deleteBankAccount, fetchBankAccounts } from "./bankAccount.service";

export const AccountEvent = events<{
  /** Loads the accounts when a page opens, unless a load is already running. */
  started: void;
  refresh: void;
  deleteAccount: { accountId: number };
}>("AccountEvent");

export const AccountState = record("AccountState", {
  accounts: value<Loaded<readonly BankAccountModel[]>>(waiting),
  /** The ids of the accounts that are being deleted. */
  deleting: value<readonly number[]>([]),
});
export type AccountState = RecordOf<typeof AccountState>;

/**
 * The bank accounts to which the member's balance can be paid out. The member's personal data is in the `ProfileBloc`.
 */
export class AccountBloc extends Bloc<EventOf<typeof AccountEvent>, AccountState> {
  protected readonly handlers = this.define({
    started: droppable((_, work) => this.#load(work), { group: "list" }),
    refresh: latest((_, work) => this.#load(work), { group: "list" }),
    deleteAccount: droppable(({ accountId }, work) => this.#delete(accountId, work), {
      by: ({ accountId }) => accountId,
    }),
  });

  constructor() {
    super(AccountState());
    this.add(AccountEvent.started());
  }

  #load(work: Work<AccountState>) {
    return load(this, "accounts", fetchBankAccounts(work.signal), work);
  }

  async #delete(accountId: number, { emit }: Work<AccountState>) {
    emit(this.state.copyWith({ deleting: [...this.state.deleting, accountId] }));
    try {
      await changeInList(deleteBankAccount(accountId), () => this.add(AccountEvent.refresh()));
    } finally {
      emit(this.state.copyWith({ deleting: this.state.deleting.filter((id) => id !== accountId) }));
    }
  }
}
