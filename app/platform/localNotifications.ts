import { shrinkPicture } from "./canvas";
import { fetchFile, mayFetchFiles } from "./downloads";
import { fileFromBlob, releaseFile, saveToCache } from "./files";
import { isAndroid, isIos, isNative, madeOnce, unsubscribe } from "./runtime";
import { steering } from "./steering";

export type LocalNotification = {
  /** A whole number of 32 bits. A second one with the same id takes the first one's place. */
  id: number;
  title: string;
  body: string;
  /** Comes back when the user taps. */
  payload: string;
  /** Stands under the text on Android, in place of a title. */
  caption?: string;
  /** Messages of one group lie together. */
  group?: string;
  /** Stands above them on Android. */
  groupCaption?: string;
  /** The address of a picture. The message shows without it when it can't be had. */
  picture?: string;
};

const plugin = madeOnce(
  () => import("@capacitor/local-notifications"),
  ({ LocalNotifications }) => LocalNotifications.getPending(),
);

/** Where Android lists the app's messages, for the user to silence. The manifest names it for those that the system shows. */
const channel = {
  id: "velunda",
  name: "Velunda Android",
  description: "Velunda",
  importance: 5,
  vibration: true,
} as const;

/** Before the first message comes. Only Android has channels. */
export async function createMessageChannel(): Promise<void> {
  if (!isAndroid) return;
  const { LocalNotifications } = await plugin();
  await LocalNotifications.createChannel(channel);
}

/** Shows a notification of the app itself, at once. */
export async function showLocalNotification(notification: LocalNotification): Promise<void> {
  if (steering.permissions.notifications === "denied") return;
  const { id, title, body, payload, caption, group, groupCaption, picture } = notification;
  const { LocalNotifications } = await plugin();
  // Android would ask whoever has said no once more, in the midst of anything
  if (isNative && (await LocalNotifications.checkPermissions()).display !== "granted") return;
  // a message doesn't wait for ever for its picture
  const patience = new Promise<undefined>((end) => setTimeout(end, 5000));
  const url = picture && (await Promise.race([fetchPicture(picture, id), patience]));
  const message = {
    title: caption && isAndroid ? "" : title,
    body,
    extra: payload,
    // an exact time would lead people into the settings of Android 14, again with each message
    isExactNotification: false,
    ...(isAndroid && { channelId: channel.id, largeBody: body, summaryText: caption }),
    // iOS keeps quiet unless a sound is named, and plays its own for a name that it doesn't know
    ...(isIos && { sound: "default" }),
    ...(group && { group, threadIdentifier: group }),
    ...(url && { attachments: [{ id: "picture", url }] }),
  };
  // only Android draws a group by a message of its own, and needs one for each
  const about = { title: "", summaryText: groupCaption, groupSummary: true };
  const summary = isAndroid && group ? [{ ...message, ...about, id: idOfGroup(group) }] : [];
  await LocalNotifications.schedule({ notifications: [{ ...message, id }, ...summary] });
}

/** The system takes pictures from the disk alone. iOS would refuse the whole message for one that is no JPEG. */
async function fetchPicture(address: string, id: number): Promise<string | undefined> {
  if (!isNative) return undefined;
  try {
    // nobody is asked for his photos and files because a message has come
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

/** Above all ids of single messages. */
function idOfGroup(group: string): number {
  let hash = 0;
  for (const letter of group) hash = (hash * 31 + letter.charCodeAt(0)) % 100_000_000;
  return 2_000_000_000 + hash;
}

/** Takes all messages of the app out of the phone's tray. */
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
