/*
 * Loads the reasons for one type as soon as the bloc is created, and again on each event.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ReasonDeletionModel } from "./reason.model";
import { type DeclineReasonType, getDeclineReasons } from "./reason.service";

export const ReasonEvent = events<{ getListReasonDecline: void }>("ReasonEvent");

export const ReasonState = record("ReasonState", {
  dataReason: value<Loaded<readonly ReasonDeletionModel[]>>(waiting),
});
export type ReasonState = RecordOf<typeof ReasonState>;

/** The reasons from which the user can choose in an open sheet. */
export class ReasonBloc extends Bloc<EventOf<typeof ReasonEvent>, ReasonState> {
  /**
   * Reads `reasonType` when an event runs, not while the field is being set up.
   */
  protected readonly handlers = this.define({
    getListReasonDecline: latest((_, work) =>
      load(this, "dataReason", getDeclineReasons(this.reasonType, work.signal), work),
    ),
  });

  constructor(private readonly reasonType: DeclineReasonType) {
    super(ReasonState());
    // Must follow `super`, because the field `handlers` gets its value only after `super` has
    // returned.
    this.add(ReasonEvent.getListReasonDecline());
  }
}
