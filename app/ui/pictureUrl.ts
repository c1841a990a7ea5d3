import { settings } from "@/core/settings";

type Path = string | null | undefined;

/** Where a picture lies. The server names most by their path in the storage; "" and "-" stand for none. */
export const pictureUrl = (path: Path) => addressIn(settings.storageUrl, path);

/** The same for what the marketplace itself keeps: pictures of top-ups and featured categories, logos of banks and couriers. */
export const masterPictureUrl = (path: Path) => addressIn(settings.masterStorageUrl, path);

function addressIn(storage: string, path: Path): string | undefined {
  if (!path || path === "-" || /(^|\/)null$/.test(path)) return undefined;
  if (/^(https?|data|blob):/.test(path)) return path;
  return `${storage.replace(/\/$/, "")}/${path.replace(/^\//, "")}`;
}
