import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, loadAll, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { CityModel } from "@/modules/region/region.model";
import { getCities } from "@/modules/region/region.service";
import type { ConditionModel } from "./filter.model";
import { getConditionList } from "./filter.service";

export const FilterEvent = events<{ started: void }>("FilterEvent");

export const FilterState = record("FilterState", {
  /** All cities of the country. */
  locations: value<Loaded<readonly CityModel[]>>(waiting),
  conditions: value<Loaded<readonly ConditionModel[]>>(waiting),
});
export type FilterState = RecordOf<typeof FilterState>;

/** The cities and conditions that the filter sheets offer. The user's choice is stored in the request of each list. */
export class FilterBloc extends Bloc<EventOf<typeof FilterEvent>, FilterState> {
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    started: latest((_, work) =>
      loadAll(
        load(this, "locations", getCities(work.signal), work),
        load(this, "conditions", getConditionList(work.signal), work),
      ),
    ),
  });

  constructor() {
    super(FilterState());
    this.add(FilterEvent.started());
  }
}
