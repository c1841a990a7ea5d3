import { firebaseApp } from "./firebase";
import { createMessageChannel } from "./localNotifications";
import { isIos, isNative, isSandbox } from "./runtime";
import { onSandboxEvent, readFromSandbox } from "./sandboxServer";

export interface PushMessage {
  data: Record<string, string>;
  /** Missing if the message shows no notification and, on Android, after a tap. */
  title?: string;
  body?: string;
}

export interface PushHandlers {
  /** A message has arrived while the app is running, usually in the foreground. */
  onForeground(message: PushMessage): void;
  /** The user has tapped a notification. The tap may have started the app. */
  onTap(message: PushMessage): void;
}

/** Browsers get no push messages, and phones only if Firebase is set up. */
const hasPush = async () => isNative && Boolean(await firebaseApp());
const plugin = () => import("@capacitor-firebase/messaging");

/** Asks for permission to show notifications. */
export async function initNotifications(): Promise<void> {
  if (!(await hasPush())) return;
  await createMessageChannel();
  const { FirebaseMessaging } = await plugin();
  await FirebaseMessaging.requestPermissions();
}

/** Starts listening, for as long as the app runs. */
export async function initFirebaseMessaging(handlers: PushHandlers): Promise<void> {
  if (isSandbox) return listenToSandbox(handlers);
  if (!(await hasPush())) return;
  const { FirebaseMessaging } = await plugin();
  await FirebaseMessaging.addListener("notificationReceived", ({ notification }) => {
    handlers.onForeground(asMessage(notification));
  });
  // the plugin keeps a tap that has started the app until this listener is added
  await FirebaseMessaging.addListener("notificationActionPerformed", ({ notification }) => {
    handlers.onTap(asMessage(notification));
  });
}

export async function readPushToken(): Promise<string | null> {
  if (isSandbox) return "push-token-sandbox";
  if (!(await hasPush())) return null;
  const { FirebaseMessaging } = await plugin();
  const { token } = await FirebaseMessaging.getToken().catch(async (error) => {
    if (!isIos) throw error;
    // Firebase refuses until Apple has sent its own token, which can take a few seconds after the start
    await new Promise((done) => setTimeout(done, 5000));
    return FirebaseMessaging.getToken();
  });
  return token;
}

export async function deleteMessagingToken(): Promise<void> {
  if (!(await hasPush())) return;
  const { FirebaseMessaging } = await plugin();
  await FirebaseMessaging.deleteToken();
}

export async function subscribeToTopic(topic: string): Promise<void> {
  if (!(await hasPush())) return;
  const { FirebaseMessaging } = await plugin();
  await FirebaseMessaging.subscribeToTopic({ topic });
}

export async function unsubscribeFromTopic(topic: string): Promise<void> {
  if (!(await hasPush())) return;
  const { FirebaseMessaging } = await plugin();
  await FirebaseMessaging.unsubscribeFromTopic({ topic });
}

function asMessage({ data, title, body }: { data?: unknown; title?: string; body?: string }): PushMessage {
  const entries = Object.entries(data ?? {}).map(([key, value]) => [key, String(value)]);
  return { data: Object.fromEntries(entries), title, body };
}

async function listenToSandbox({ onForeground, onTap }: PushHandlers) {
  onSandboxEvent("push", (event) => {
    const { when, ...message } = JSON.parse(event.data);
    (when === "tap" ? onTap : onForeground)(message);
  });
  const launch = await readFromSandbox("launch");
  if (launch) onTap(launch);
}
