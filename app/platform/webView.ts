import { canReachInternet, connectionKind } from "./connectivity";
import { keepDownload } from "./downloads";
import { NetworkError } from "./http";
import { protocolOf } from "./links";
import { isAndroid, isIos, isNative, isSandbox } from "./runtime";
import { steering } from "./steering";

export interface WebPage {
  title: string;
  url: string;
  /** How much of the first page is there, from 0 to 1. */
  onProgress(share: number): void;
  /** Nobody answers at the address, or it may not be opened. */
  onFailure(reason: unknown): void;
  /** The user has closed the view by its own arrow. */
  onClose(): void;
  /** The view goes on to another page. */
  onVisit?(url: string): void;
}

export interface WebView {
  /** On phones the view lies above the whole app, so it has to hide while another page is open there. */
  setShown(isShown: boolean): void;
  close(): void;
}

/** The sandbox serves everything from this machine, where there are no certificates. */
const webAddress = isSandbox ? /^https?:\/\//i : /^https:\/\//i;

/**
 * Opens a page of the web. Phones give it a web view of its own: the app's own hands the phone's services to every frame
 * in it. Browsers show a frame in the given place.
 */
export function openWebView(place: HTMLElement, page: WebPage): WebView {
  let isClosed = false;
  const opened = open().catch((error) => {
    if (!isClosed) page.onFailure(error);
  });
  return {
    setShown: (isShown) => void opened.then((view) => view?.setShown(isShown)),
    close() {
      isClosed = true;
      void opened.then((view) => view?.close());
    },
  };

  async function open() {
    if (!webAddress.test(page.url)) throw new TypeError("Only secure pages of the web can be opened");
    if (!(await canOpen(page.url))) throw new NetworkError("Nobody answers");
    if (!isClosed) return isNative ? openAboveApp(page) : openFrame(place, page);
  }
}

/**
 * A frame doesn't tell when nobody answers, so a page of the app's own host is asked first. Other hosts may forbid that
 * and open all the same.
 */
async function canOpen(url: string): Promise<boolean> {
  if ((await connectionKind()) === "none") return false;
  return isNative || !isNeighbour(url) || Boolean(await canReachInternet(url));
}

const isNeighbour = (url: string) => new URL(url).origin === location.origin;

/** On Android web pages know their visitor by what they have left there. Browsers look after that themselves. */
export async function forgetWebVisits(): Promise<void> {
  if (!isAndroid) return;
  const { InAppBrowser } = await import("@capgo/capacitor-inappbrowser");
  await InAppBrowser.clearAllCookies();
}

/** Links that would take the app's own page elsewhere, or run in it. */
const ownSchemes = ["capacitor:", "ionic:", "http:", "https:", "javascript:", "data:", "blob:", "file:", "about:"];
const isForOtherApp = (link: string) => !["", ...ownSchemes].includes(protocolOf(link));

/** What a page may save on the phone: documents and pictures. */
const isSaved = (fileName: string) => /\.(pdf|jpe?g|png|gif|webp|heic)$/i.test(fileName);

async function openAboveApp({ title, url, onProgress, onFailure, onClose, onVisit }: WebPage): Promise<WebView> {
  const { BackgroundColor, InAppBrowser, InvisibilityMode } = await import("@capgo/capacitor-inappbrowser");
  let id: string | undefined;
  let isReadable = false;
  let isShown = true;
  /** Windows that the page has opened. They come and go with it. */
  const windows = new Set<string>();
  const draw = () => {
    if (!id || !isReadable) return;
    for (const view of [id, ...windows])
      void (isShown ? InAppBrowser.show({ id: view }) : InAppBrowser.hide({ id: view }));
  };

  // The windows report here, too.
  const isOurs = (event: { id?: string }) => id !== undefined && event.id === id;
  const listeners = await Promise.all([
    InAppBrowser.addListener("browserPageLoadProgress", (event) => {
      if (!isOurs(event) || isReadable) return;
      // Half means that the text is there. The rest may hang on some picture.
      isReadable = event.progress >= 0.5;
      onProgress(isReadable ? 1 : event.progress);
      draw();
    }),
    InAppBrowser.addListener("urlChangeEvent", (event) => {
      if (isOurs(event)) onVisit?.(event.url);
    }),
    InAppBrowser.addListener("customSchemeIntercepted", ({ url: link, opened }) => {
      // Links to other apps are the system's. On iOS the plugin leaves those to us whose app it doesn't know.
      if (isIos && !opened && isForOtherApp(link)) location.assign(link);
    }),
    // The system shows the file in any case.
    InAppBrowser.addListener("downloadCompleted", ({ localUrl, fileName }) => {
      if (isSaved(fileName)) keepDownload(localUrl, fileName).catch(() => {});
    }),
    InAppBrowser.addListener("popupWindowOpened", (event) => {
      if (event.parentId !== id && !windows.has(event.parentId ?? "")) return;
      windows.add(event.id);
      draw();
    }),
    InAppBrowser.addListener("pageLoadError", (event) => {
      // later ones are pages that the user has gone on to
      if (isOurs(event) && !isReadable) onFailure(new NetworkError("Nobody answers"));
    }),
    InAppBrowser.addListener("closeEvent", (event) => {
      windows.delete(event.id ?? "");
      if (!isOurs(event)) return;
      id = undefined;
      onClose();
    }),
  ]);
  ({ id } = await InAppBrowser.openWebView({
    url,
    title,
    showArrow: true,
    toolbarColor: "#ffffff",
    backgroundColor: BackgroundColor.WHITE,
    enabledSafeBottomMargin: true,
    openBlankTargetInWebView: true,
    handleDownloads: true,
    // Before iOS 17 they would leave it among the app's own data, from which nobody can take it out again.
    persistWebViewData: !isIos,
    // The app shows the progress first. Without a size, the page would lose the chapter that its address names.
    hidden: true,
    invisibilityMode: InvisibilityMode.FAKE_VISIBLE,
  }));
  return {
    setShown(value) {
      if (value === isShown) return;
      isShown = value;
      draw();
    },
    close() {
      for (const listener of listeners) void listener.remove();
      for (const view of [...windows, id]) if (view) void InAppBrowser.close({ id: view });
    },
  };
}

function openFrame(place: HTMLElement, { title, url, onProgress, onVisit }: WebPage): WebView {
  const frame = Object.assign(document.createElement("iframe"), { title });
  frame.style.cssText = "width: 100%; height: 100%; border: 0";
  // The page can do all that a page does, except taking the app's place. One from the app's own host could reach into
  // the app, so that one counts as a stranger.
  const rights = "allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads";
  frame.setAttribute("sandbox", isNeighbour(url) ? rights : `${rights} allow-same-origin`);
  place.replaceChildren(frame);
  // Only what has been drawn has a size. Without one, the page would miss the chapter that its address names.
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      frame.addEventListener("load", () => onProgress(1));
      frame.src = url;
    }),
  );

  const visit = (link: string) => onVisit?.(link);
  steering.visitListeners.add(visit);
  return {
    setShown() {},
    close() {
      frame.remove();
      steering.visitListeners.delete(visit);
    },
  };
}
