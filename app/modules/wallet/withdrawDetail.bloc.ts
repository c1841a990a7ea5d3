/*
 * Loads the details of one withdrawal into a state that holds its waiting, loaded or failed
 * result. Creating the bloc starts the first load, and sending the same event again repeats it.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { UserWithdrawModel } from "./withdraw.model";
import { getDetailWithdrawHistories } from "./withdraw.service";

export const WithdrawDetailEvent = events<{ started: void }>("WithdrawDetailEvent");

export const WithdrawDetailState = record("WithdrawDetailState", {
  detailWithdrawHistory: value<Loaded<UserWithdrawModel>>(waiting),
});
export type WithdrawDetailState = RecordOf<typeof WithdrawDetailState>;

/** The details of one withdrawal, with its steps. */
export class WithdrawDetailBloc extends Bloc<EventOf<typeof WithdrawDetailEvent>, WithdrawDetailState> {
  protected readonly handlers = this.define({
    started: latest((_, work) =>
      load(this, "detailWithdrawHistory", getDetailWithdrawHistories(this.withdrawalId, work.signal), work),
    ),
  });

  /**
   * The id is assigned right after super, so the event must come last: its handler reads the id
   * for the request.
   */
  constructor(private readonly withdrawalId: number) {
    super(WithdrawDetailState());
    this.add(WithdrawDetailEvent.started());
  }
}
