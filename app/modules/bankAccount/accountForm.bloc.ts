import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { submit } from "@/ui/forms/submit";
import { AccountBloc, AccountEvent } from "./account.bloc";
import type { BankAccountModel, BankModel } from "./bankAccount.model";
import { fetchBanks, postBankAccount } from "./bankAccount.service";

export const AccountFormEvent = events<{ getBanks: void; saveAccount: { account: BankAccountModel } }>(
  "AccountFormEvent",
);

export const AccountFormState = record("AccountFormState", {
  listBanks: value<Loaded<readonly BankModel[]>>(waiting),
  /** Contains a confirmation for the member once the account is saved. */
  saving: value<Loaded<string> | null>(null),
});
export type AccountFormState = RecordOf<typeof AccountFormState>;

/** Adds a bank account. Each open form has its own bloc. */
export class AccountFormBloc extends Bloc<EventOf<typeof AccountFormEvent>, AccountFormState> {
  /** After an expired session, the form still knows its attempt without a response, and adds no second account. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    getBanks: latest((_, work) => load(this, "listBanks", fetchBanks(work.signal), work)),
    saveAccount: droppable(({ account }, work) => {
      const request = postBankAccount(account, this.#creation);
      return submit(this, "saving", request, work, () => read(AccountBloc).add(AccountEvent.refresh()));
    }),
  });

  readonly #creation = new IdempotentSender<string>();

  constructor() {
    super(AccountFormState());
    this.add(AccountFormEvent.getBanks());
  }
}
