import { Capacitor } from "@capacitor/core";

/** A file that the user has picked or the app has created. */
export interface PickedFile {
  /** Unique for each file. Usually ends with the file's name. */
  path: string;
  name: string;
  size: number;
  mimeType: string;
  /** The address that shows the content in an `img` or `video` element. */
  url: string;
  blob(): Promise<Blob>;
}

/** Creates a file from content in the page's memory: any file in a browser, and on phones what the app has created. */
export function fileFromBlob(blob: Blob, name: string): PickedFile {
  const url = URL.createObjectURL(blob);
  return { path: `${url}/${name}`, name, size: blob.size, mimeType: blob.type, url, blob: async () => blob };
}

/** Frees the address of a file in the page's memory that is no longer shown. `blob` still returns its content. */
export function releaseFile({ url }: PickedFile) {
  if (url.startsWith("blob:")) URL.revokeObjectURL(url);
}

/** Creates a file for a path on the phone's disk. The content is read only when it is needed. */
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

/** Writes content from the page's memory to the phone's disk, for use outside the page. Returns the file's address. */
export async function saveToCache(content: Blob, name: string): Promise<string> {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const file = { directory: Directory.Cache, path: name };
  await Filesystem.writeFile({ ...file, data: await asBase64(content.slice(0, sliceSize)) });
  for (let start = sliceSize; start < content.size; start += sliceSize) {
    await Filesystem.appendFile({ ...file, data: await asBase64(content.slice(start, start + sliceSize)) });
  }
  return (await Filesystem.getUri(file)).uri;
}

/** Deletes a cached file. If that fails, the system deletes the file when it empties the cache. */
export async function removeFromCache(path: string): Promise<void> {
  const { Filesystem } = await import("@capacitor/filesystem");
  await Filesystem.deleteFile({ path }).catch(() => {});
}

/**
 * The size of a piece in bytes. The page can pass only texts to the phone. A whole video as text would fill the memory.
 */
const sliceSize = 3_000_000;

/** Encodes content in Base64, for JSON and forms. */
export function asBase64(content: Blob): Promise<string> {
  return new Promise((done, fail) => {
    const reader = new FileReader();
    reader.onload = () => done(String(reader.result).replace(/^.*,/, ""));
    reader.onerror = () => fail(reader.error);
    reader.readAsDataURL(content);
  });
}
