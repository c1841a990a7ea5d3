import { apiPost, resolveOutcome } from "@/core/api";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type RecordOf, record, value } from "@/core/record";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { getProfile } from "@/modules/profile/profile.service";
import { showFailure } from "@/ui/popups/showFailure";

/** The notifications that a member can turn on and off, each with its field in the profile. */
const notificationFields = {
  isPostNotification: "is_post_notification",
  isPostNotificationSnatch: "is_post_notification_snatch",
  isPostNotificationDisscusion: "is_post_notification_disscusion",
  isPostNotificationOrderPlaced: "is_post_notification_order_placed",
  isPostNotificationOrderArrived: "is_post_notification_order_arrived",
  isPostNotificationOrderCompleted: "is_post_notification_order_completed",
} as const;
export type NotificationType = keyof typeof notificationFields;

export const NotificationSettingEvent = events<{
  setNotification: { notification: NotificationType; isOn: boolean };
}>("NotificationSettingEvent");

export const NotificationSettingState = record("NotificationSettingState", {
  /** The switches that wait for the server's confirmation. */
  changing: value<readonly NotificationType[]>([]),
});
export type NotificationSettingState = RecordOf<typeof NotificationSettingState>;

/** Turns notifications on and off. The settings are part of the member's profile. */
export class NotificationSettingBloc extends Bloc<EventOf<typeof NotificationSettingEvent>, NotificationSettingState> {
  protected readonly handlers = this.define({
    setNotification: droppable(
      async ({ notification, isOn }, { emit }) => {
        const others = () => this.state.changing.filter((one) => one !== notification);
        const profile = read(ProfileBloc);
        emit(this.state.copyWith({ changing: [...others(), notification] }));
        try {
          await updateNotification(notification, isOn);
          profile.add(ProfileEvent.changed({ changes: { [notification]: Number(isOn) } }));
        } catch (error) {
          showFailure(error);
          // the change may have been made although there was no response
          profile.add(ProfileEvent.started());
          throw error;
        } finally {
          emit(this.state.copyWith({ changing: others() }));
        }
      },
      { by: ({ notification }) => notification },
    ),
  });

  constructor() {
    super(NotificationSettingState());
  }
}

/** If there is no response, the profile is loaded to find out whether the change has arrived. */
function updateNotification(notification: NotificationType, isOn: boolean): Promise<string> {
  const fields = { [notificationFields[notification]]: isOn ? "1" : "0" };
  return resolveOutcome(
    apiPost("/profile/notification/update", { fields }).then((response) => response.confirmUnlessRefused()),
    async () => (((await getProfile())[notification] === 1) === isOn ? "" : undefined),
  );
}
