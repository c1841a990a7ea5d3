import { Capacitor } from "@capacitor/core";

/** A file that the user picked or the app made: a path to pass around and the content behind it. */
export type PickedFile = {
  /** Unlike that of any other file. Its last segment is the name. */
  path: string;
  name: string;
  size: number;
  mimeType: string;
  /** Shows the content in an `img` or `video`. */
  url: string;
  blob(): Promise<Blob>;
};

/** A file of the page itself: every file in a browser, and on phones what a canvas has drawn. */
export function fileFromBlob(blob: Blob, name: string): PickedFile {
  const url = URL.createObjectURL(blob);
  return { path: `${url}/${name}`, name, size: blob.size, mimeType: blob.type, url, blob: async () => blob };
}

/** Lets go of a file of the page that nobody shows any more. Its content stays for who holds it. */
export function releaseFile({ url }: PickedFile) {
  if (url.startsWith("blob:")) URL.revokeObjectURL(url);
}

/** A file on the phone's disk, read only when somebody asks for its content. */
export function fileFromDisk(path: string, about: { name?: string; size: number; mimeType: string }): PickedFile {
  const url = Capacitor.convertFileSrc(path);
  return {
    path,
    name: about.name ?? path.slice(path.lastIndexOf("/") + 1),
    size: about.size,
    mimeType: about.mimeType,
    url,
    blob: async () => (await fetch(url)).blob(),
  };
}

/** Puts a content of the page on the disk, for what the phone does with it outside the page. Gives the file's address. */
export async function saveToCache(content: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const file = { directory: Directory.Cache, path: name };
  await Filesystem.writeFile({ ...file, data: await asBase64(content.slice(0, sliceSize)) });
  for (let start = sliceSize; start < content.size; start += sliceSize) {
    await Filesystem.appendFile({ ...file, data: await asBase64(content.slice(start, start + sliceSize)) });
  }
  return (await Filesystem.getUri(file)).uri;
}

/** What can't be removed goes when the system empties the cache. */
export async function removeFromCache(path: string): Promise<void> {
  const { Filesystem } = await import("@capacitor/filesystem");
  await Filesystem.deleteFile({ path }).catch(() => {});
}

/** Only texts cross from the page to the phone's side. A video would fill the memory as one. */
const sliceSize = 3_000_000;

/** Of any content, as JSON and forms carry it. */
export function asBase64(content: Blob): Promise<string> {
  return new Promise((done, fail) => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result).replace(/^.*,/, ""));
    reader.onerror = () => fail(reader.error);
    reader.readAsDataURL(content);
  });
}
