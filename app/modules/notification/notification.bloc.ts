import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import type { NotificationCountModel } from "./notification.model";
import { getNotificationCount } from "./notification.service";

export const NotificationEvent = events<{ started: void; getNotificationCount: void }>("NotificationEvent");

export const NotificationState = record("NotificationState", {
  isLoading: value(false),
  notifications: value<NotificationCountModel | null>(null),
});
export type NotificationState = RecordOf<typeof NotificationState>;

export class NotificationBloc extends Bloc<EventOf<typeof NotificationEvent>, NotificationState> {
  protected readonly handlers = this.define({
    started: latest(async (_, work) => (session.isLoggedIn ? this.load(work) : work.emit(NotificationState())), {
      group: "counts",
    }),
    getNotificationCount: latest((_, work) => this.load(work), { group: "counts" }),
  });

  constructor() {
    super(NotificationState());
    this.add(NotificationEvent.started());
  }

  private async load({ emit, signal }: Work<NotificationState>) {
    emit(this.state.copyWith({ isLoading: true }));
    try {
      const notifications = await getNotificationCount(signal);
      emit(this.state.copyWith({ notifications }));
    } finally {
      emit(this.state.copyWith({ isLoading: false }));
    }
  }
}
