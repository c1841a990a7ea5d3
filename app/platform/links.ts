import { App } from "@capacitor/app";
import { send } from "./http";
import { isAndroid, isIos, isNative, isSandbox, unsubscribe } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

const openable = ["http:", "https:", "mailto:", "tel:", "whatsapp:", "market:", "itms-apps:"];

/** Opens a link outside the app, for example in the browser, the mail app or the store. */
export function openOutsideLink(link: string) {
  // Some links come from the server. A link that contains a script would run with the app's own permissions.
  if (!openable.includes(protocolOf(link))) throw new Error(`Could not launch ${link}`);
  window.open(link, "_blank", "noopener");
}

/** Returns the link's protocol, such as "https:", or an empty text if the link can't be read. */
export function protocolOf(link: string): string {
  try {
    return new URL(link, location.href).protocol;
  } catch {
    return "";
  }
}

/** Opens a web page above the app. The app is back when the user closes the page. */
export async function openBrowserTab(url: string): Promise<void> {
  if (!isNative) return openOutsideLink(url);
  const { Browser } = await import("@capacitor/browser");
  await Browser.open({ url });
}

/** Opens the app's page in the phone's store. */
export async function openAppStore(storeId: string): Promise<void> {
  if (isSandbox) openOutsideLink(`/__sandbox/store?id=${storeId}`);
  else if (isAndroid) openOutsideLink(`market://details?id=${storeId}`);
  else if (isIos) openOutsideLink(`itms-apps://apps.apple.com/app/id${await appleNumber(storeId)}`);
  else openOutsideLink(`https://play.google.com/store/apps/details?id=${storeId}`);
}

/** Apple's store identifies apps by a number, which this public directory returns. */
async function appleNumber(storeId: string): Promise<number> {
  const url = `https://itunes.apple.com/lookup?country=id&bundleId=${storeId}`;
  const { text } = await send({ method: "GET", url, headers: {} });
  return JSON.parse(text).results[0].trackId;
}

/** Apps on iOS can't close themselves. */
export const canExitApp = !isIos;

export async function exitApp(): Promise<void> {
  if (isNative) return App.exitApp();
  // A browser doesn't close a window that the user has opened. A blank page is the closest alternative.
  window.close();
  location.replace("about:blank");
}

let launch: Promise<string | null> | undefined;

/**
 * Returns the link that started the app, or null. Also null after the page was reloaded, as iOS does by itself: the
 * link has then been followed already.
 */
export function launchLink(): Promise<string | null> {
  const isNew = isNative && history.state !== followed;
  launch ??= isNew ? App.getLaunchUrl().then((opened) => opened?.url ?? null) : Promise.resolve(null);
  return launch;
}
const followed = "followed";

/** Calls the listener for each link that opens the running app. */
export function onLink(listener: (url: string) => void): () => void {
  if (!isNative) {
    simulatedDevice.linkListeners.add(listener);
    return () => simulatedDevice.linkListeners.delete(listener);
  }
  const launched = launchLink();
  history.replaceState(followed, "");
  let isFirst = true;
  return unsubscribe(
    App.addListener("appUrlOpen", async ({ url }) => {
      // The system also reports the launch link to the first listener.
      const isRepeated = isFirst && url === (await launched);
      isFirst = false;
      if (!isRepeated) listener(url);
    }),
  );
}
