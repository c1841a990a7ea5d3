/*
 * Holds the member's open tasks and the chosen filter. The service is always asked for every kind
 * of task, and the choice is applied only when the page calls `chosenResponses`, so the state
 * keeps the whole list.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { NeedResponseModel } from "./needResponse.model";
import { getNeedResponses } from "./needResponse.service";
import { isAboutListing } from "./openNeedResponseItem";

/** The filter above the list of open tasks. */
export type ResponseChoice = "all" | "products" | "transactions";

export const ResponseEvent = events<{
  setSelectedStatus: { status: ResponseChoice };
  getNeedResponses: void;
}>("ResponseEvent");

export const ResponseState = record("ResponseState", {
  selectedStatus: value<ResponseChoice>("all"),
  needResponses: value<Loaded<readonly NeedResponseModel[]>>(waiting),
});
export type ResponseState = RecordOf<typeof ResponseState>;

/** The open tasks of the member. */
export class ResponseBloc extends Bloc<EventOf<typeof ResponseEvent>, ResponseState> {
  protected readonly handlers = this.define({
    // A new choice also reloads the tasks. The request itself doesn't depend on the choice.
    setSelectedStatus: ({ status }, { emit }) => {
      emit(this.state.copyWith({ selectedStatus: status }));
      this.add(ResponseEvent.getNeedResponses());
    },
    getNeedResponses: latest((_, work) => load(this, "needResponses", getNeedResponses(work.signal), work)),
  });

  constructor() {
    super(ResponseState());
    // Starts the first load, so whoever creates the bloc need not ask for it.
    this.add(ResponseEvent.getNeedResponses());
  }
}

export function chosenResponses(all: readonly NeedResponseModel[], choice: ResponseChoice) {
  // One comparison serves both filters: "products" keeps the items for which the test is true,
  // "transactions" those for which it is false.
  return choice === "all" ? all : all.filter((item) => isAboutListing(item) === (choice === "products"));
}
