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
