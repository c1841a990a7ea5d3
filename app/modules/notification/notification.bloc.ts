/*
 * Keeps the notification counts in one state field, which begins as `waiting`. A load follows the
 * creation of the bloc, news from `onNews`, and requests from components or `refreshBadgeCounts`.
 * All of them arrive as events and end in `#load`, which writes the outcome to the state.
 */
import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, waiting } from "@/core/loaded";
import { onNews } from "@/core/news";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { NotificationCountModel } from "./notification.model";
import { getNotificationCount } from "./notification.service";

export const NotificationEvent = events<{ started: void; getNotificationCount: void }>("NotificationEvent");

export const NotificationState = record("NotificationState", {
  notifications: value<Loaded<NotificationCountModel>>(waiting),
});
export type NotificationState = RecordOf<typeof NotificationState>;

/** Loads the numbers for badges and tiles. Guests have none. */
export class NotificationBloc extends Bloc<EventOf<typeof NotificationEvent>, NotificationState> {
  /**
   * Both events share one group, so a load begun by either counts as the same series for `latest`.
   */
  protected readonly handlers = this.define({
    started: latest((_, work) => this.#load(work), { group: "counts" }),
    getNotificationCount: latest((_, work) => this.#load(work), { group: "counts" }),
  });

  /**
   * Kept so that `close` can end the listening before the bloc itself closes. Otherwise news would
   * go on adding events to a closed bloc.
   */
  readonly #stopListening = onNews(() => void this.add(NotificationEvent.getNotificationCount()));

  constructor() {
    super(NotificationState());
    this.add(NotificationEvent.started());
  }
  override close() {
    this.#stopListening();
    super.close();
  }

  /**
   * For a guest, the model's defaults take the place of a request, so both cases pass through the
   * same `load`.
   */
  #load(work: Work<NotificationState>) {
    const counts = session.isLoggedIn ? getNotificationCount(work.signal) : Promise.resolve(NotificationCountModel());
    return load(this, "notifications", counts, work);
  }
}

/** Loads the counts on the badges again, such as the number of products in the cart. */
export const refreshBadgeCounts = () => read(NotificationBloc).add(NotificationEvent.getNotificationCount());
