import { App } from "@capacitor/app";
import { shrinkPicture } from "./canvas";
import { fetchFile, mayFetchFiles } from "./downloads";
import { fileFromBlob, releaseFile, saveToCache } from "./files";
import { isAndroid, isIos, isNative, madeOnce, unsubscribe } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

interface LocalNotification {
  /** A 32-bit integer. A notification replaces an earlier one with the same id. */
  id: number;
  title: string;
  body: string;
  /** Passed to the app when the user taps the notification. */
  payload: string;
  /** Shown under the text on Android, instead of a title. */
  caption?: string;
  /** Notifications of the same group are shown together. */
  group?: string;
  /** Shown above the group on Android. */
  groupCaption?: string;
  /** The address of a picture. If it can't be loaded, the notification is shown without it. */
  picture?: string;
}

const plugin = madeOnce(
  () => import("@capacitor/local-notifications"),
  ({ LocalNotifications }) => LocalNotifications.getPending(),
);

/**
 * The channel under which Android lists the app's notifications in its settings, where users can silence them. The
 * manifest names the same channel for notifications that the system shows.
 */
const channel = {
  name: "Velunda Android",
  description: "Velunda",
  importance: 5,
  vibration: true,
} as const;
/** The channel has the app's own id. Under another id, Android would forget that the user has silenced the channel. */
const readChannelId = async () => (await App.getInfo()).id;

/** Must be called before the first notification arrives. Only Android has channels. */
export async function createMessageChannel(): Promise<void> {
  if (!isAndroid) return;
  const { LocalNotifications } = await plugin();
  await LocalNotifications.createChannel({ ...channel, id: await readChannelId() });
}

/** Shows a notification that the app itself has created. */
export async function showLocalNotification(notification: LocalNotification): Promise<void> {
  if (simulatedDevice.permissions.notifications === "denied") return;
  const { id, title, body, payload, caption, group, groupCaption, picture } = notification;
  const { LocalNotifications } = await plugin();
  // without this check, Android could ask for the permission again at any moment, after the user has denied it
  if (isNative && (await LocalNotifications.checkPermissions()).display !== "granted") return;
  // the notification waits no longer than 5 seconds for its picture
  const maxWait = new Promise<undefined>((end) => setTimeout(end, 5000));
  const url = picture && (await Promise.race([fetchPicture(picture, id), maxWait]));
  const message = {
    title: caption && isAndroid ? "" : title,
    body,
    extra: payload,
    // with an exact time, each notification would open the phone's settings on Android 12 and later
    isExactNotification: false,
    ...(isAndroid && { channelId: await readChannelId(), largeBody: body, summaryText: caption }),
    // iOS plays no sound unless one is named, and plays its default sound for an unknown name
    ...(isIos && { sound: "default" }),
    ...(group && { group, threadIdentifier: group }),
    ...(url && { attachments: [{ id: "picture", url }] }),
  };
  // only Android shows a group by a notification of its own, which the app has to create
  const about = { title: "", summaryText: groupCaption, groupSummary: true };
  const summary = isAndroid && group ? [{ ...message, ...about, id: idOfGroup(group) }] : [];
  await LocalNotifications.schedule({ notifications: [{ ...message, id }, ...summary] });
}

/**
 * Saves the picture on the disk as a JPEG. The system takes pictures only from the disk, and iOS refuses the whole
 * notification if it doesn't support the picture's format.
 */
async function fetchPicture(address: string, id: number): Promise<string | undefined> {
  if (!isNative) return undefined;
  try {
    // a push message must not make the phone ask for permission to files
    if (!(await mayFetchFiles())) return undefined;
    const original = fileFromBlob(await fetchFile({ url: address, headers: {} }), "picture");
    const jpeg = await shrinkPicture(original, largest).finally(() => releaseFile(original));
    releaseFile(jpeg);
    return await saveToCache(await jpeg.blob(), `message-${id}.jpg`);
  } catch {
    return undefined;
  }
}

const largest = { width: 1024, height: 1024, quality: 80 };

/** Returns an id for the group that is higher than the id of any single notification. */
function idOfGroup(group: string): number {
  let hash = 0;
  for (const letter of group) hash = (hash * 31 + letter.charCodeAt(0)) % 100_000_000;
  return 2_000_000_000 + hash;
}

/** Removes all notifications of the app from the phone's notification tray. */
export async function clearNotifications(): Promise<void> {
  if (!isNative) return;
  const { LocalNotifications } = await plugin();
  await LocalNotifications.removeAllDeliveredNotifications();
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
