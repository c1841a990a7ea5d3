import { apiGet, nullIfGone } from "@/core/api";
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { model, type RecordOf, record, value } from "@/core/record";
import { ActivityModel, ActivityModelOlder, type UserActivityModel } from "./activity.model";

export const ActivityEvent = events<{ started: void }>("ActivityEvent");

/** The activities in the server's three periods, the latest period first. */
export interface Activities {
  readonly current: readonly UserActivityModel[];
  readonly last7days: readonly UserActivityModel[];
  readonly older: readonly UserActivityModel[];
}

export const ActivityState = record("ActivityState", { activities: value<Loaded<Activities>>(waiting) });
export type ActivityState = RecordOf<typeof ActivityState>;

/** Loads what has happened to the member lately, such as replies in a discussion. */
export class ActivityBloc extends Bloc<EventOf<typeof ActivityEvent>, ActivityState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "activities", getActivities(work.signal), work)),
  });

  constructor() {
    super(ActivityState());
  }
}

/** For a new member without any activities, the server may answer with 404 or null. */
async function getActivities(signal: AbortSignal): Promise<Activities> {
  const [recent, past] = await Promise.all([
    nullIfGone(apiGet("/profile/activity", { signal })),
    nullIfGone(apiGet("/profile/activity", { query: { type: "older" }, signal })),
  ]);
  const { current, last7days } = recent?.data(model(ActivityModel)) ?? ActivityModel();
  const { older } = past?.data(model(ActivityModelOlder)) ?? ActivityModelOlder();
  return { current, last7days, older };
}
