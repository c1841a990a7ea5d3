import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { askForPin } from "@/modules/access/askForPin";
import type { PinProof } from "@/modules/access/pinProof";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { BalanceHistoryFilter, UserWithdrawModel } from "./withdraw.model";
import { getWithdrawHistories, requestWithdraw } from "./withdraw.service";

export const WithdrawEvent = events<{
  /** Loads a tab of the history from its first page of results. */
  getWithdraw: { filter: BalanceHistoryFilter };
  /** Updates all loaded pages of results of a tab. */
  renewWithdraw: { filter: BalanceHistoryFilter };
  getMoreWithdraw: { filter: BalanceHistoryFilter };
  /** Chooses the bank account that gets the money. */
  setSelectedBankAccounts: { accountId: number };
  /** Asks the member for the PIN, a face or a fingerprint, then pays out the whole balance. */
  proceedWithdraw: void;
}>("WithdrawEvent");

const historyList = () => value<PagedList<UserWithdrawModel>>(noList);

export const WithdrawState = record("WithdrawState", {
  history: historyList(),
  historySale: historyList(),
  historyRefund: historyList(),
  historyEvent: historyList(),
  selectedBankId: value<number | null>(null),
  /** True from the tap until the member cancels or the request has ended, so that no second withdrawal can start. */
  isWithdrawing: value(false),
});
export type WithdrawState = RecordOf<typeof WithdrawState>;

/** The field of the state that contains the list of each tab. */
export const historyFields = {
  all: "history",
  sale: "historySale",
  refund: "historyRefund",
  event: "historyEvent",
} as const satisfies Record<BalanceHistoryFilter, keyof WithdrawState>;

/** The history of the member's wallet, and withdrawals. The balance itself is in the profile. */
export class WithdrawBloc extends Bloc<EventOf<typeof WithdrawEvent>, WithdrawState> {
  readonly #lists = {
    all: this.#listOf("all"),
    sale: this.#listOf("sale"),
    refund: this.#listOf("refund"),
    event: this.#listOf("event"),
  };

  protected readonly handlers = this.define({
    getWithdraw: latest(({ filter }, work) => this.#lists[filter].load(true, work), oneTab),
    renewWithdraw: latest(({ filter }, work) => this.#lists[filter].renew(work), oneTab),
    getMoreWithdraw: droppable(({ filter }, work) => this.#lists[filter].loadMore(work), oneTab),
    setSelectedBankAccounts: ({ accountId }, { emit }) => emit(this.state.copyWith({ selectedBankId: accountId })),
    proceedWithdraw: droppable((_, work) => this.#withdraw(work)),
  });

  constructor() {
    super(WithdrawState());
  }

  #listOf(filter: BalanceHistoryFilter) {
    return pagedList(this, historyFields[filter], (page, _: true, signal) =>
      getWithdrawHistories(page, filter, signal),
    );
  }

  /**
   * Pays out the balance. `isWithdrawing` stays true until the request has ended, even if the member leaves the page,
   * so that no second withdrawal can start. If money has left the wallet, or may have, the balance is unknown until the
   * server sends it again.
   */
  async #withdraw({ emit }: Work<WithdrawState>) {
    const { selectedBankId: accountId } = this.state;
    if (accountId === null) return;
    let sessionIsOver = sessionSignal();
    const check = (proof: PinProof) => {
      // the member may have signed in again while the PIN was asked for: the new session counts
      sessionIsOver = sessionSignal();
      return requestWithdraw(accountId, proof);
    };
    emit(this.state.copyWith({ isWithdrawing: true }));
    const result = await askForPin({ usedFor: "withdraw", check });
    // the session has ended, and the current user must not hear about this withdrawal
    if (sessionIsOver.aborted) return;
    if (result !== false) await read(ProfileBloc).add(ProfileEvent.changed({ changes: { balance: null } }));
    this.add(WithdrawEvent.getWithdraw({ filter: "all" }));
    if (result === true) showSnackBar("Penarikan saldo berhasil diajukan.", { kind: "success" });
    emit(this.state.copyWith({ isWithdrawing: false, selectedBankId: null }));
  }
}

/** Each tab loads independently of the others. */
const oneTab = { group: "history", by: ({ filter }: { filter: BalanceHistoryFilter }) => filter };
