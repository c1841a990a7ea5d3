import { fileFromDisk, type PickedFile, removeFromCache, saveToCache } from "./files";
import { NetworkError, send } from "./http";
import { protocolOf } from "./links";
import { PermissionDenied } from "./permissions";
import { isAndroid, isNative, unsubscribe } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export interface Download {
  url: string;
  headers: Record<string, string>;
  onProgress?: (percent: number) => void;
}

export interface DownloadedFile {
  path: string;
  fileName: string;
}

/**
 * Saves a file from the web where the user can find it: among the phone's downloads or, on iOS, in the app's documents.
 */
export async function download(wanted: Download): Promise<DownloadedFile> {
  checkAddress(wanted.url);
  await askForFiles();
  return isNative ? downloadOnPhone(wanted) : downloadInBrowser(wanted);
}

/** Loads a file from the web for the app itself to show. No copy stays on the phone. */
export async function fetchFile(wanted: Pick<Download, "url" | "headers">): Promise<Blob> {
  checkAddress(wanted.url);
  await askForFiles();
  if (!isNative) return (await fetchInBrowser(wanted)).blob();
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const { uri } = await Filesystem.getUri({ directory: Directory.Cache, path: `shown-${Date.now()}` });
  try {
    await transfer({ ...(await locate(wanted)), path: uri });
    return await fileFromDisk(uri, { size: 0, mimeType: "" }).blob();
  } finally {
    await removeFromCache(uri);
  }
}

/** Whether the app may download files. Before Android 11, even files that only the app uses need a permission. */
export async function mayFetchFiles(): Promise<boolean> {
  const { Filesystem } = await import("@capacitor/filesystem");
  return (await Filesystem.checkPermissions()).publicStorage === "granted";
}

/** Asks for the permission to download files if it is missing. Throws if the user denies it. */
async function askForFiles() {
  if (simulatedDevice.permissions.files === "denied") throw new PermissionDenied("files");
  if (!isNative) return;
  const { Filesystem } = await import("@capacitor/filesystem");
  if ((await Filesystem.requestPermissions()).publicStorage !== "granted") throw new PermissionDenied("files");
}

function checkAddress(url: string) {
  if (!["http:", "https:"].includes(protocolOf(url))) throw new Error("Only files of the web can be saved");
}

async function downloadOnPhone({ onProgress, ...wanted }: Download): Promise<DownloadedFile> {
  const { Filesystem } = await import("@capacitor/filesystem");
  const { name, ...located } = await locate(wanted);
  const { uri: path } = await Filesystem.getUri(await freePlace(name));
  await transfer({ ...located, path, onProgress });
  return { path, fileName: path.slice(path.lastIndexOf("/") + 1) };
}

async function transfer({ url, headers, path, onProgress }: Download & { path: string }) {
  const { FileTransfer } = await import("@capacitor/file-transfer");
  const stopListening = unsubscribe(
    FileTransfer.addListener("progress", (progress) => {
      if (progress.url === url && progress.lengthComputable) {
        onProgress?.(Math.round((100 * progress.bytes) / progress.contentLength));
      }
    }),
  );
  try {
    await FileTransfer.downloadFile({ url, headers, path, progress: true, disableRedirects: isSecret(headers) });
  } finally {
    stopListening();
  }
}

/** Copies a file that a web page has downloaded to a place where the user can find it. Returns the copy's address. */
export async function keepDownload(file: string, name: string): Promise<string> {
  await askForFiles();
  const { Filesystem } = await import("@capacitor/filesystem");
  const { directory: toDirectory, path: to } = await freePlace(name);
  return (await Filesystem.copy({ from: file, to, toDirectory })).uri;
}

/** Like `keepDownload`, for a file that the app has created. Returns the name of the folder. */
export async function saveFile({ name, url, blob }: PickedFile): Promise<string> {
  if (!isNative) {
    Object.assign(document.createElement("a"), { href: url, download: name }).click();
    return "Download";
  }
  const cached = await saveToCache(await blob(), name);
  try {
    const path = await keepDownload(cached, name);
    return path.split("/").at(-2) ?? "";
  } finally {
    await removeFromCache(cached);
  }
}

/** Finds the file's final address and its name. A redirect may lead to any host, but only ours may see our headers. */
export async function locate({ url, headers }: Pick<Download, "url" | "headers">) {
  for (let steps = 0; steps < 5; steps++) {
    const response = await send({ method: "HEAD", url, headers, followsRedirects: !isSecret(headers) });
    const { location } = response.headers;
    if (response.status < 300 || response.status >= 400 || !location) {
      return { url, headers, name: nameFromAnswer(url, response.headers) };
    }
    const next = new URL(location, url);
    checkAddress(next.href);
    if (next.origin !== new URL(url).origin) headers = {};
    url = next.href;
  }
  throw new Error("The address leads in a circle");
}

const isSecret = (headers: Download["headers"]) => Object.keys(headers).length > 0;

/** Finds an unused name, so that no existing file is overwritten: "invoice.pdf" becomes "invoice-1.pdf". */
async function freePlace(wantedName: string) {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  // The plugins disagree on how to read paths with spaces or accents.
  const [, stem, extension = ""] = /^(.+?)(\.\w+)?$/.exec(cleanFileName(wantedName).replace(/[^\w.-]+/g, "-")) ?? [];
  for (let copy = 0; ; copy++) {
    const name = `${stem}${copy ? `-${copy}` : ""}${extension}`;
    // With a full path instead of a directory, Android 11 and 12 would ask for permission to the user's photos.
    const place = isAndroid
      ? { directory: Directory.ExternalStorage, path: `Download/${name}` }
      : { directory: Directory.Documents, path: name };
    const isTaken = await Filesystem.stat(place).then(
      () => true,
      () => false,
    );
    if (!isTaken) return place;
  }
}

async function fetchInBrowser({ url, headers }: Pick<Download, "url" | "headers">): Promise<Response> {
  if (!simulatedDevice.online) throw new NetworkError("Offline");
  const redirect = isSecret(headers) ? "error" : "follow";
  const response = await fetch(url, { headers, credentials: "omit", redirect }).catch((cause) => {
    throw new NetworkError("No response", { cause });
  });
  if (!response.ok) throw new Error(`The server answered ${response.status}`);
  return response;
}

async function downloadInBrowser({ url, headers, onProgress }: Download): Promise<DownloadedFile> {
  const response = await fetchInBrowser({ url, headers });
  const content = await response.blob();
  const path = URL.createObjectURL(content.slice(0, content.size, harmlessType(content.type)));
  onProgress?.(100);
  const name = cleanFileName(nameFromAnswer(url, Object.fromEntries(response.headers)));
  Object.assign(document.createElement("a"), { href: path, download: name }).click();
  return { path, fileName: name };
}

/**
 * The browser opens the saved file as a page of the app's own origin. A file that could contain a script gets a neutral
 * type, so that it is downloaded again instead.
 */
const harmlessType = (type: string) =>
  /^(application\/pdf|image\/(gif|jpeg|png|webp))\b/.test(type) ? type : "application/octet-stream";

/** Returns the name that the server gives the file or, without one, the last part of the file's address. */
export function nameFromAnswer(url: string, headers: Record<string, string>): string {
  const disposition = headers["content-disposition"] ?? "";
  const encoded = /filename\*=UTF-8''([^;]+)/i.exec(disposition)?.[1];
  const plain = /filename="?([^";]+)/i.exec(disposition)?.[1];
  const { pathname } = new URL(url, location.href);
  const name = plain && !encoded ? plain : decode(encoded ?? pathname.slice(pathname.lastIndexOf("/") + 1));
  const isPdf = headers["content-type"]?.startsWith("application/pdf");
  return isPdf && !/\.pdf$/i.test(name) ? `${name}.pdf` : name;
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/**
 * Cleans a file name from outside. The returned name can't lead to another folder, hide the file, or contain forbidden
 * characters.
 */
export function cleanFileName(name: string): string {
  const lastSegment = name.split(/[/\\]/).at(-1) ?? "";
  const allowed = lastSegment.replace(/[\p{Cc}\p{Cf}<>:"|?*]/gu, "").trim();
  return allowed.replace(/^[.\s]+/, "").slice(-120) || "unduhan";
}
