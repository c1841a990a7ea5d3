import { unsubscribe } from "./runtime";
import { steering } from "./steering";

export type LocalNotification = {
  /** A whole number of 32 bits. A second one with the same id takes the first one's place. */
  id: number;
  title: string;
  body: string;
  /** Comes back when the user taps. */
  payload: string;
};

const plugin = () => import("@capacitor/local-notifications");

/** Shows a notification of the app itself, at once. */
export async function showLocalNotification({ id, title, body, payload }: LocalNotification): Promise<void> {
  if (steering.permissions.notifications === "denied") return;
  const { LocalNotifications } = await plugin();
  // an exact time would lead people into the settings of Android 14, again with each message
  const isExactNotification = false;
  await LocalNotifications.schedule({ notifications: [{ id, title, body, extra: payload, isExactNotification }] });
}

export function onLocalNotificationTap(listener: (payload: string) => void): () => void {
  return unsubscribe(
    plugin().then(({ LocalNotifications }) =>
      LocalNotifications.addListener("localNotificationActionPerformed", ({ notification }) => {
        listener(notification.extra);
      }),
    ),
  );
}
