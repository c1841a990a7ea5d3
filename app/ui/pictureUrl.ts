import { settings } from "@/core/settings";

/** Where a picture lies. The server names most by their path in the storage; "" and "-" stand for none. */
export function pictureUrl(path: string | null | undefined): string | undefined {
  if (!path || path === "-" || /(^|\/)null$/.test(path)) return undefined;
  if (/^(https?|data|blob):/.test(path)) return path;
  return `${settings.storageUrl.replace(/\/$/, "")}/${path.replace(/^\//, "")}`;
}
