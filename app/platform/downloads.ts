import { fileFromDisk, type PickedFile, removeFromCache, saveToCache } from "./files";
import { NetworkError, send } from "./http";
import { protocolOf } from "./links";
import { isAndroid, isNative, unsubscribe } from "./runtime";
import { PermissionDenied, steering } from "./steering";

export type Download = {
  url: string;
  headers: Record<string, string>;
  onProgress?: (percent: number) => void;
};

export type DownloadedFile = { path: string; fileName: string };

/** Saves a file from the web where the user finds it: in the downloads, on iOS in the app's documents. */
export async function download(wanted: Download): Promise<DownloadedFile> {
  checkAddress(wanted.url);
  await askForFiles();
  return isNative ? downloadOnPhone(wanted) : downloadInBrowser(wanted);
}

/** Fetches a file of the web for the app itself to show. Nothing of it stays on the phone. */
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

/** Before Android 11 an app needs a right of its own for every file that it fetches, even if nobody else will see it. */
export async function mayFetchFiles(): Promise<boolean> {
  const { Filesystem } = await import("@capacitor/filesystem");
  return (await Filesystem.checkPermissions()).publicStorage === "granted";
}

/** The same, but whoever hasn't been asked yet is asked. */
async function askForFiles() {
  if (steering.permissions.files === "denied") throw new PermissionDenied("files");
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

/** Puts a file that a web page has handed over where the user finds it. */
export async function keepDownload(file: string, name: string): Promise<string> {
  await askForFiles();
  const { Filesystem } = await import("@capacitor/filesystem");
  const { directory: toDirectory, path: to } = await freePlace(name);
  return (await Filesystem.copy({ from: file, to, toDirectory })).uri;
}

/** The same for a file that the app has made. Gives the name of the folder. */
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

/** Finds the file's own address and name. A redirect can lead to any host, and ours alone may see our headers. */
export async function locate({ url, headers }: Pick<Download, "url" | "headers">) {
  for (let steps = 0; steps < 5; steps++) {
    const answer = await send({ method: "HEAD", url, headers, followsRedirects: !isSecret(headers) });
    const { location } = answer.headers;
    if (answer.status < 300 || answer.status >= 400 || !location) {
      return { url, headers, name: nameFromAnswer(url, answer.headers) };
    }
    const next = new URL(location, url);
    checkAddress(next.href);
    if (next.origin !== new URL(url).origin) headers = {};
    url = next.href;
  }
  throw new Error("The address leads in a circle");
}

const isSecret = (headers: Download["headers"]) => Object.keys(headers).length > 0;

/** Never writes over a file that is there: "invoice.pdf" becomes "invoice-1.pdf". */
async function freePlace(wantedName: string) {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  // The plugins differ in how they read a path with blanks or accents.
  const [, stem, extension = ""] = /^(.+?)(\.\w+)?$/.exec(cleanFileName(wantedName).replace(/[^\w.-]+/g, "-")) ?? [];
  for (let copy = 0; ; copy++) {
    const name = `${stem}${copy ? `-${copy}` : ""}${extension}`;
    // For a whole path, without a directory, Android 11 and 12 would ask for the right to the user's photos.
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
  if (!steering.online) throw new NetworkError("Offline");
  const redirect = isSecret(headers) ? "error" : "follow";
  const answer = await fetch(url, { headers, credentials: "omit", redirect }).catch((cause) => {
    throw new NetworkError("No answer", { cause });
  });
  if (!answer.ok) throw new Error(`The server answered ${answer.status}`);
  return answer;
}

async function downloadInBrowser({ url, headers, onProgress }: Download): Promise<DownloadedFile> {
  const answer = await fetchInBrowser({ url, headers });
  const content = await answer.blob();
  const path = URL.createObjectURL(content.slice(0, content.size, harmlessType(content.type)));
  onProgress?.(100);
  const name = cleanFileName(nameFromAnswer(url, Object.fromEntries(answer.headers)));
  Object.assign(document.createElement("a"), { href: path, download: name }).click();
  return { path, fileName: name };
}

/** A browser opens the file as a page of the app's own. Whatever could hold a script is saved again instead. */
const harmlessType = (type: string) =>
  /^(application\/pdf|image\/(gif|jpeg|png|webp))\b/.test(type) ? type : "application/octet-stream";

/** The name that the server gives the file, else the last part of its address. */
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

/** A name from outside must not lead to another folder, hide the file, or hold what a file system refuses. */
export function cleanFileName(name: string): string {
  const lastSegment = name.split(/[/\\]/).at(-1) ?? "";
  const allowed = lastSegment.replace(/[\p{Cc}\p{Cf}<>:"|?*]/gu, "").trim();
  return allowed.replace(/^[.\s]+/, "").slice(-120) || "unduhan";
}
