import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { untilSessionEnds } from "@/core/session";
import { showSnackBar } from "@/ui/snackBar";
import { askForPin } from "../access/askForPin";
import type { PinProof } from "../access/pinProof";
import { ProfileBloc, ProfileEvent } from "../profile/profile.bloc";
import type { BalanceHistoryFilter, UserWithdrawModel } from "./withdraw.model";
import { getWithdrawHistories, requestWithdraw } from "./withdraw.service";

export const WithdrawEvent = events<{
  /** Begins a tab of the history anew. */
  getWithdraw: { filter: BalanceHistoryFilter };
  /** Brings it up to date as far as it has grown. */
  renewWithdraw: { filter: BalanceHistoryFilter };
  getMoreWithdraw: { filter: BalanceHistoryFilter };
  /** Chooses where the money goes. */
  setSelectedBankAccounts: { accountId: number };
  /** Asks the member whether it is him, and pays out his balance. */
  proceedWithdraw: void;
}>("WithdrawEvent");

const historyList = () => value<PagedList<UserWithdrawModel>>(noList);

export const WithdrawState = record("WithdrawState", {
  history: historyList(),
  historySale: historyList(),
  historyRefund: historyList(),
  historyEvent: historyList(),
  selectedBankId: value<number | null>(null),
  /** From the tap until nobody can begin another one by mistake. */
  isWithdrawing: value(false),
});
export type WithdrawState = RecordOf<typeof WithdrawState>;

/** Each tab has a list of its own. */
export const historyFields = {
  all: "history",
  sale: "historySale",
  refund: "historyRefund",
  event: "historyEvent",
} as const satisfies Record<BalanceHistoryFilter, keyof WithdrawState>;

/** What moves in the member's wallet. Its balance stands in the profile. */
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
   * Whoever leaves while money moves can't begin a second time: this ends with the request. What has left, or may have,
   * is no longer in the wallet, so that nobody knows the balance until the server has said it anew.
   */
  async #withdraw({ emit }: Work<WithdrawState>) {
    const { selectedBankId: accountId } = this.state;
    if (accountId === null) return;
    let sessionIsOver = untilSessionEnds();
    const check = (proof: PinProof) => {
      // who had to sign in again at the question answers it himself
      sessionIsOver = untilSessionEnds();
      return requestWithdraw(accountId, proof);
    };
    emit(this.state.copyWith({ isWithdrawing: true }));
    const hasPaidOut = await askForPin({ usedFor: "withdraw", check });
    // whoever uses the app now has withdrawn nothing
    if (sessionIsOver.aborted) return;
    if (hasPaidOut) await read(ProfileBloc).add(ProfileEvent.changed({ changes: { balance: null } }));
    this.add(WithdrawEvent.getWithdraw({ filter: "all" }));
    if (hasPaidOut === true) showSnackBar("Penarikan saldo berhasil diajukan.", { kind: "success" });
    emit(this.state.copyWith({ isWithdrawing: false, selectedBankId: null }));
  }
}

/** Each tab is asked for by itself. */
const oneTab = { group: "history", by: ({ filter }: { filter: BalanceHistoryFilter }) => filter };
