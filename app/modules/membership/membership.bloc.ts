/*
 * Keeps the history of the member's points as one loadable value. Creating the bloc starts the
 * first load, and each later `setHistoryPoint` loads the list again, with a newer request taking
 * the place of an older one.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { HistoryPointModel } from "./membership.model";
import { getHistoryMembership } from "./membership.service";

export const MembershipEvent = events<{ setHistoryPoint: void }>("MembershipEvent");

export const MembershipState = record("MembershipState", {
  historyPoint: value<Loaded<readonly HistoryPointModel[]>>(waiting),
});
export type MembershipState = RecordOf<typeof MembershipState>;

/** Loads the latest entries in the history of the member's points. */
export class MembershipBloc extends Bloc<EventOf<typeof MembershipEvent>, MembershipState> {
  protected readonly handlers = this.define({
    setHistoryPoint: latest((_, work) => load(this, "historyPoint", getHistoryMembership(work.signal), work)),
  });

  constructor() {
    super(MembershipState());
    // `handlers` is a class field and is set only when `super` has returned, so the event can't be
    // added earlier.
    this.add(MembershipEvent.setHistoryPoint());
  }
}
