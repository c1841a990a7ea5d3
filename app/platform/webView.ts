import { canReachInternet, connectionKind } from "./connectivity";
import { keepDownload } from "./downloads";
import { NetworkError } from "./http";
import { protocolOf } from "./links";
import { isAndroid, isIos, isNative, isSandbox } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export interface WebPage {
  title: string;
  url: string;
  /** Called with the loading progress, from 0 to 1. At 1, the page can be read. */
  onProgress(share: number): void;
  /** The address does not respond, or it must not be opened. */
  onFailure(reason: unknown): void;
  /** The user has closed the view. */
  onClose(): void;
  /** The view has opened an address, including the first. Browsers don't report this. */
  onVisit?(url: string): void;
}

interface WebView {
  /** Shows or hides the view. On phones, it lies above the app, so it must be hidden while another page is open. */
  setShown(isShown: boolean): void;
  close(): void;
}

/** Only secure pages are opened, except in the sandbox: it runs on this machine, where there are no certificates. */
const webAddress = isSandbox ? /^https?:\/\//i : /^https:\/\//i;

/**
 * Opens a web page. Phones show it in a separate web view, because the app's own web view gives every frame access to
 * the phone's functions. Browsers show it in a frame in the given element.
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
 * Whether the address can be opened. A frame doesn't report a server that is unreachable, so a page of the app's own
 * host is requested first. Other hosts may refuse such a request and still open in the frame.
 */
async function canOpen(url: string): Promise<boolean> {
  if ((await connectionKind()) === "none") return false;
  return isNative || !isNeighbour(url) || Boolean(await canReachInternet(url));
}

const isNeighbour = (url: string) => new URL(url).origin === location.origin;

/** Deletes the cookies by which web pages recognise their visitor on Android. Browsers manage cookies themselves. */
export async function clearWebCookies(): Promise<void> {
  if (!isAndroid) return;
  const { InAppBrowser } = await import("@capgo/capacitor-inappbrowser");
  await InAppBrowser.clearAllCookies();
}

/** The protocols of links that would replace the app's own page, or run a script in it. */
const ownSchemes = ["capacitor:", "ionic:", "http:", "https:", "javascript:", "data:", "blob:", "file:", "about:"];
const isForOtherApp = (link: string) => !["", ...ownSchemes].includes(protocolOf(link));

/** Whether a web page may save the file on the phone: only PDFs and pictures. */
const isSaved = (fileName: string) => /\.(pdf|jpe?g|png|gif|webp|heic)$/i.test(fileName);

async function openAboveApp({ title, url, onProgress, onFailure, onClose, onVisit }: WebPage): Promise<WebView> {
  const { BackgroundColor, InAppBrowser, InvisibilityMode } = await import("@capgo/capacitor-inappbrowser");
  let id: string | undefined;
  let isReadable = false;
  let isShown = true;
  /** The windows that the page has opened. They are shown, hidden and closed together with the page. */
  const windows = new Set<string>();
  const draw = () => {
    if (!id || !isReadable) return;
    for (const view of [id, ...windows])
      void (isShown ? InAppBrowser.show({ id: view }) : InAppBrowser.hide({ id: view }));
  };

  // The listeners also receive the events of the windows that the page has opened.
  const isOurs = (event: { id?: string }) => id !== undefined && event.id === id;
  const listeners = await Promise.all([
    InAppBrowser.addListener("browserPageLoadProgress", (event) => {
      if (!isOurs(event) || isReadable) return;
      // Half means that the text is there. The rest may be waiting for a single picture.
      isReadable = event.progress >= 0.5;
      onProgress(isReadable ? 1 : event.progress);
      draw();
    }),
    InAppBrowser.addListener("urlChangeEvent", (event) => {
      if (isOurs(event)) onVisit?.(event.url);
    }),
    InAppBrowser.addListener("customSchemeIntercepted", ({ url: link, opened }) => {
      // The plugin opens links to other apps. On iOS, it opens only links to apps that it knows, and leaves all others
      // to us.
      if (isIos && !opened && isForOtherApp(link)) location.assign(link);
    }),
    // The plugin shows the file even if it can't be saved.
    InAppBrowser.addListener("downloadCompleted", ({ localUrl, fileName }) => {
      if (isSaved(fileName)) keepDownload(localUrl, fileName).catch(() => {});
    }),
    InAppBrowser.addListener("popupWindowOpened", (event) => {
      if (event.parentId !== id && !windows.has(event.parentId ?? "")) return;
      windows.add(event.id);
      draw();
    }),
    InAppBrowser.addListener("pageLoadError", (event) => {
      // later errors concern pages that the user has moved on to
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
    // Before iOS 17, the web pages' data would be stored among the app's own, and could not be deleted separately.
    persistWebViewData: !isIos,
    // The app shows the loading progress first. The hidden view still needs a size: without one, the page would not
    // scroll to the section that its address names.
    hidden: true,
    invisibilityMode: InvisibilityMode.FAKE_VISIBLE,
  }));
  openPages += 1;
  updateKeyboardBar();
  return {
    setShown(value) {
      if (value === isShown) return;
      isShown = value;
      draw();
    },
    close() {
      openPages -= 1;
      updateKeyboardBar();
      for (const listener of listeners) void listener.remove();
      for (const view of [...windows, id]) if (view) void InAppBrowser.close({ id: view });
    },
  };
}

/** How many web pages are open above the app. */
let openPages = 0;

/**
 * Shows the bar with "Done" above the keyboard of iPhones while a web page is open. The app itself needs no such bar,
 * but on other web pages, a number pad can't be closed without it.
 */
function updateKeyboardBar() {
  if (!isIos) return;
  const isVisible = openPages > 0;
  import("@capacitor/keyboard").then(({ Keyboard }) => Keyboard.setAccessoryBarVisible({ isVisible })).catch(() => {});
}

function openFrame(place: HTMLElement, { title, url, onProgress, onVisit }: WebPage): WebView {
  const frame = Object.assign(document.createElement("iframe"), { title });
  frame.style.cssText = "width: 100%; height: 100%; border: 0";
  // The page must not replace the app. A page from the app's own host could also access the app, so it gets an origin
  // of its own.
  const rights = "allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads";
  frame.setAttribute("sandbox", isNeighbour(url) ? rights : `${rights} allow-same-origin`);
  place.replaceChildren(frame);
  // The frame has a size only once it has been drawn. Without a size, the page would not scroll to the section that its
  // address names.
  requestAnimationFrame(() =>
    requestAnimationFrame(() => {
      frame.addEventListener("load", () => onProgress(1));
      frame.src = url;
    }),
  );

  const visit = (link: string) => onVisit?.(link);
  simulatedDevice.visitListeners.add(visit);
  return {
    setShown() {},
    close() {
      frame.remove();
      simulatedDevice.visitListeners.delete(visit);
    },
  };
}
