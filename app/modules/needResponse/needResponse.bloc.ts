import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, submit, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { NeedResponseModel } from "./needResponse.model";
import { getNeedResponses } from "./needResponse.service";

export const ResponseEvent = events<{
  setSelectedStatus: { status: string };
  getNeedResponses: void;
}>("ResponseEvent");

export const ResponseState = record("ResponseState", {
  /** "all", or one kind of what waits. */
  selectedStatus: value("all"),
  needResponses: value<Loaded<readonly NeedResponseModel[]>>(waiting),
});
export type ResponseState = RecordOf<typeof ResponseState>;

/** All that waits for the member, with the choice of one kind. */
export class ResponseBloc extends Bloc<EventOf<typeof ResponseEvent>, ResponseState> {
  protected readonly handlers = this.define({
    setSelectedStatus: latest(
      ({ status }, work) => {
        work.emit(this.state.copyWith({ selectedStatus: status }));
        return submit(this, "needResponses", getNeedResponses(work.signal, status), work);
      },
      { group: "list" },
    ),
    getNeedResponses: latest(
      (_, work) => load(this, "needResponses", getNeedResponses(work.signal, this.state.selectedStatus), work),
      { group: "list" },
    ),
  });

  constructor() {
    super(ResponseState());
    this.add(ResponseEvent.getNeedResponses());
  }
}
