/*
 * Holds the loaded ranking and fetches it on request. The single event runs `load`, which puts the
 * outcome of `getLeaderboard` into the `leaderboards` field.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { LeaderboardModel } from "./leaderboard.model";
import { getLeaderboard } from "./leaderboard.service";

export const LeaderboardEvent = events<{ getLeaderboards: void }>("LeaderboardEvent");

export const LeaderboardState = record("LeaderboardState", {
  leaderboards: value<Loaded<LeaderboardModel>>(waiting),
});
export type LeaderboardState = RecordOf<typeof LeaderboardState>;

/** The ranking of the members who have traded most. */
export class LeaderboardBloc extends Bloc<EventOf<typeof LeaderboardEvent>, LeaderboardState> {
  /**
   * The request gets the signal of the work it belongs to, so cancelling that work also reaches
   * the HTTP call.
   */
  protected readonly handlers = this.define({
    getLeaderboards: latest((_, work) => load(this, "leaderboards", getLeaderboard(work.signal), work)),
  });

  /**
   * Nothing is loaded here: the state stays waiting until a `getLeaderboards` event is added,
   * which the page does when it mounts.
   */
  constructor() {
    super(LeaderboardState());
  }
}
