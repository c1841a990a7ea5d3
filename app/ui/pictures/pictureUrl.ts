import { settings } from "@/core/settings";

type Path = string | null | undefined;

/** Returns a picture's URL. The server usually sends a path in the storage, and "" or "-" for no picture. */
export const pictureUrl = (path: Path) => addressIn(settings.storageUrl, path);

/**
 * Returns the URL of one of the marketplace's own pictures, which have another storage, such as the logos of banks and
 * the pictures of top-ups.
 */
export const marketplacePictureUrl = (path: Path) => addressIn(settings.masterStorageUrl, path);

function addressIn(storage: string, path: Path): string | undefined {
  if (!path || path === "-" || /(^|\/)null$/.test(path)) return undefined;
  // "capacitor:" is the protocol of files on an iPhone
  if (/^(https?|data|blob|capacitor):/.test(path)) return path;
  return `${storage.replace(/\/$/, "")}/${path.replace(/^\//, "")}`;
}
