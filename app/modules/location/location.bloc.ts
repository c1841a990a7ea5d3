/*
 * Loads two lists of locations at the same time and keeps each with its own loading status.
 * `started` only passes on to the other two events, which can also be added alone to retry one
 * list.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { LocationCategoryModel } from "./location.model";
import { getOtherCategory, getTopLocationCategory } from "./location.service";

export const LocationEvent = events<{
  started: void;
  getTopLocation: void;
  getOtherLocation: void;
}>("LocationEvent");

export const LocationState = record("LocationState", {
  topLocationCategory: value<Loaded<readonly LocationCategoryModel[]>>(waiting),
  otherLocationCategory: value<Loaded<readonly LocationCategoryModel[]>>(waiting),
});
export type LocationState = RecordOf<typeof LocationState>;

/** The parts of the country where products are on sale, in two lists: the busiest parts, and the rest. */
export class LocationBloc extends Bloc<EventOf<typeof LocationEvent>, LocationState> {
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    // Going through `add` gives a full refresh the same handlers as a retry. The work of this
    // event lasts until both parts are done, so a caller can wait for the whole refresh.
    started: async () => {
      await Promise.all(
        [LocationEvent.getTopLocation(), LocationEvent.getOtherLocation()].map((part) => this.add(part)),
      );
    },
    getTopLocation: latest((_, work) => load(this, "topLocationCategory", getTopLocationCategory(work.signal), work)),
    getOtherLocation: latest((_, work) => load(this, "otherLocationCategory", getOtherCategory(work.signal), work)),
  });

  constructor() {
    super(LocationState());
    // Loading begins on construction. The call must follow `super`, because `handlers` is a field
    // of this class and is set only once `super` has returned.
    this.add(LocationEvent.started());
  }
}
