import { App } from "@capacitor/app";
import { send } from "./http";
import { isAndroid, isIos, isNative, isSandbox, unsubscribe } from "./runtime";
import { steering } from "./steering";

const openable = ["http:", "https:", "mailto:", "tel:", "whatsapp:", "market:", "itms-apps:"];

/** Leaves the link to the system: the browser, the mail app, the store. */
export function openOutsideLink(link: string) {
  // Links come from the server, too. One with a script would run with the app's own rights.
  if (!openable.includes(protocolOf(link))) throw new Error(`Could not launch ${link}`);
  window.open(link, "_blank", "noopener");
}

/** "https:" and the like; nothing when the link can't be read. */
export function protocolOf(link: string): string {
  try {
    return new URL(link, location.href).protocol;
  } catch {
    return "";
  }
}

/** A web page above the app, which returns when the user closes it. */
export async function openBrowserTab(url: string): Promise<void> {
  if (!isNative) return openOutsideLink(url);
  const { Browser } = await import("@capacitor/browser");
  await Browser.open({ url });
}

/** The app's page in the phone's store. */
export async function openStorePage(storeId: string): Promise<void> {
  if (isSandbox) openOutsideLink(`/__sandbox/store?id=${storeId}`);
  else if (isAndroid) openOutsideLink(`market://details?id=${storeId}`);
  else if (isIos) openOutsideLink(`itms-apps://apps.apple.com/app/id${await appleNumber(storeId)}`);
  else openOutsideLink(`https://play.google.com/store/apps/details?id=${storeId}`);
}

/** Apple's store files apps under a number, which its directory tells. */
async function appleNumber(storeId: string): Promise<number> {
  const url = `https://itunes.apple.com/lookup?country=id&bundleId=${storeId}`;
  const { text } = await send({ method: "GET", url, headers: {} });
  return JSON.parse(text).results[0].trackId;
}

/** Apps on iOS can't end themselves. */
export const canExitApp = !isIos;

export async function exitApp(): Promise<void> {
  if (isNative) return App.exitApp();
  // A browser keeps windows that the user opened. A blank page is the next best end.
  window.close();
  location.replace("about:blank");
}

let launch: Promise<string | null> | undefined;

/** The link that started the app, if one did. A page that is loaded again, as iOS does by itself, has followed it before. */
export function launchLink(): Promise<string | null> {
  const isNew = isNative && history.state !== followed;
  launch ??= isNew ? App.getLaunchUrl().then((opened) => opened?.url ?? null) : Promise.resolve(null);
  return launch;
}
const followed = "followed";

/** Links that reach the running app. */
export function onLink(listener: (url: string) => void): () => void {
  if (!isNative) {
    steering.linkListeners.add(listener);
    return () => steering.linkListeners.delete(listener);
  }
  const launched = launchLink();
  history.replaceState(followed, "");
  let isFirst = true;
  return unsubscribe(
    App.addListener("appUrlOpen", async ({ url }) => {
      // The system reports the launching link once more, to the first listener.
      const isRepeated = isFirst && url === (await launched);
      isFirst = false;
      if (!isRepeated) listener(url);
    }),
  );
}
